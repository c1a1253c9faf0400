import type { CommentArticle } from './CommentRenderObject';

/** The fields of an article that comments need. All are undefined until the article has loaded. */
export type CommentableArticle = Partial<CommentArticle> & { blockComment?: boolean };

/** Returns the fields that identify the article's thread, or undefined if the article accepts no comments. */
export const getArticleFieldsForComments = (
  article: CommentableArticle | undefined,
): CommentArticle | undefined => {
  const { articleId, serviceId, title = '', commentUrl, blockComment } = article ?? {};
  if (!articleId || commentUrl === '' || blockComment) return;
  return { articleId, serviceId, title, commentUrl };
};
