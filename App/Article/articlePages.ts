import type { Article } from '@/News';

/** One article among those that the reader turns through. */
export type PageArticle = {
  articleId: string;
  /** What the place it was opened from knows of it. */
  summary?: Article;
};

export type Pages = { pages: readonly PageArticle[]; first: number };

const pagesOf = (articles: readonly Article[]): PageArticle[] => {
  const byId = new Map(articles.map((summary) => [summary.articleId, summary]));
  return [...byId].map(([articleId, summary]) => ({ articleId, summary }));
};

/** The articles of the list, open at the wanted one. One that the list has lost meanwhile stands alone. */
export function openPages(
  listed: readonly Article[],
  { articleId, itemIndex = 0 }: { articleId?: string | number; itemIndex?: number },
): Pages {
  const wanted = String(articleId ?? (listed[itemIndex] ?? listed[0])?.articleId ?? '');
  const pages = pagesOf(listed);
  const first = pages.findIndex((page) => page.articleId === wanted);
  return first < 0 ? { pages: [{ articleId: wanted }], first: 0 } : { pages, first };
}

/**
 * Adds what the list has got behind the last page. The list may be emptied or begin anew while the reader
 * turns through it: no page goes for that.
 */
export function continuePages(
  pages: readonly PageArticle[],
  listed: readonly Article[],
): readonly PageArticle[] {
  const last = pages.at(-1)?.articleId;
  const known = new Set(pages.map(({ articleId }) => articleId));
  const end = listed.findLastIndex(({ articleId }) => articleId === last);
  const more =
    end < 0 ? [] : pagesOf(listed.slice(end + 1)).filter((one) => !known.has(one.articleId));
  return more.length === 0 ? pages : [...pages, ...more];
}
