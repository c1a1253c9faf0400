import type { Article } from '@/News';

/** An article that the user can swipe to. */
export type PageArticle = {
  articleId: string;
  /** The summary from the list or article in which the user tapped this article. */
  summary?: Article;
};

type Opened = { articleId?: string | number; itemIndex?: number };

/** Returns the ID of the opened article: `articleId` or, if it is missing, the ID of the article at `itemIndex`. */
export const getOpenedArticleId = (
  articles: readonly Article[],
  { articleId, itemIndex = 0 }: Opened,
) => String(articleId ?? (articles[itemIndex] ?? articles[0])?.articleId ?? '');

/** Returns a page for each article. If the list no longer contains the opened article, adds its page at the start. */
export function getArticlePages(
  articles: readonly Article[],
  openedId: string,
): readonly PageArticle[] {
  const pages = articles.map((summary) => ({ articleId: summary.articleId, summary }));
  return pages.some(({ articleId }) => articleId === openedId)
    ? pages
    : [{ articleId: openedId }, ...pages];
}
