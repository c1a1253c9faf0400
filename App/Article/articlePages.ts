import type { Article } from '@/News';

/** An article that the user can swipe to. */
export type PageArticle = {
  articleId: string;
  /** From the list or the article that links to it. */
  summary?: Article;
};

type Opened = { articleId?: string | number; itemIndex?: number };

/** Without an `articleId`, the article at `itemIndex` was opened. */
export const getOpenedArticleId = (
  articles: readonly Article[],
  { articleId, itemIndex = 0 }: Opened,
) => String(articleId ?? (articles[itemIndex] ?? articles[0])?.articleId ?? '');

/** The articles of the list. If the list no longer contains the opened article, it comes first. */
export function getArticlePages(
  articles: readonly Article[],
  openedId: string,
): readonly PageArticle[] {
  const pages = articles.map((summary) => ({ articleId: summary.articleId, summary }));
  return pages.some(({ articleId }) => articleId === openedId)
    ? pages
    : [{ articleId: openedId }, ...pages];
}
