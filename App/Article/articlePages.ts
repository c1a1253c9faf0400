import type { Article } from '@/News';

/** One article among those that the reader turns through. */
export type PageArticle = {
  articleId: string;
  /** What the place it was opened from knows of it. */
  summary?: Article;
};

type Opened = { articleId?: string | number; itemIndex?: number };

/** Which article of the list was opened: the one that is named, else the one in that place. */
export const getOpenedArticleId = (
  listed: readonly Article[],
  { articleId, itemIndex = 0 }: Opened,
) => String(articleId ?? (listed[itemIndex] ?? listed[0])?.articleId ?? '');

/** The articles of the list. An opened one that the list has lost meanwhile stands before them. */
export function getArticlePages(
  listed: readonly Article[],
  opened: string,
): readonly PageArticle[] {
  const pages = listed.map((summary) => ({ articleId: summary.articleId, summary }));
  return pages.some(({ articleId }) => articleId === opened)
    ? pages
    : [{ articleId: opened }, ...pages];
}
