/*
 * Tells whether an article is bookmarked by its ID; the URL is ignored.
 */
import type { StoreState } from '@/Store/state';

export const getIsBookmarked =
  ({ bookmark }: StoreState) =>
  (articleId: string, _articleUrl: string) =>
    bookmark.articles.some((one) => one.articleId === articleId);
