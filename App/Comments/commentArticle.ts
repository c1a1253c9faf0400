import type { CommentArticle } from './CommentRenderObject';

/** An article's fields that comments need. Undefined until the article has loaded. */
export type CommentableArticle = Partial<CommentArticle> & { blockComment?: boolean };

/**
 * Returns undefined if the article has not loaded or accepts no comments, for example if `commentUrl` is
 * empty.
 */
export const getCommentArticle = (
  commentable: CommentableArticle | undefined,
): CommentArticle | undefined => {
  const { articleId, serviceId, title = '', commentUrl, blockComment } = commentable ?? {};
  if (!articleId || commentUrl === '' || blockComment) return;
  return { articleId, serviceId, title, commentUrl };
};
