import type { CommentArticle } from './CommentRenderObject';

/** The article of a screen, as far as it has loaded. */
export type CommentableArticle = Partial<CommentArticle> & { blockComment?: boolean };

/** Returns undefined if the article accepts no comments. This includes an empty `commentUrl`. */
export const getCommentArticle = (
  commentable: CommentableArticle | undefined,
): CommentArticle | undefined => {
  const { articleId, serviceId, title = '', commentUrl, blockComment } = commentable ?? {};
  if (!articleId || commentUrl === '' || blockComment) return;
  return { articleId, serviceId, title, commentUrl };
};
