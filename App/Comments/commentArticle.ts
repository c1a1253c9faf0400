import type { CommentArticle } from './CommentRenderObject';

/** What a screen shows, as far as it is known. */
export type CommentableArticle = Partial<CommentArticle> & { blockComment?: boolean };

/** Nothing for what takes no comments: under an empty address they would be filed nowhere. */
export const getCommentArticle = (
  commentable: CommentableArticle | undefined,
): CommentArticle | undefined => {
  const { articleId, serviceId, title = '', commentUrl, blockComment } = commentable ?? {};
  if (!articleId || commentUrl === '' || blockComment) return;
  return { articleId, serviceId, title, commentUrl };
};
