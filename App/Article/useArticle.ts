/*
 * Reads what the store has of one article, and falls back to the page's summary until the full
 * article is there. Without either, `article` is undefined.
 */
import type { Article } from '@/News';
import { useLastCachedText } from '@/Reading/views';
import { useSelector } from '@/Store/hooks';
import type { RelatedArticle, StoredArticle } from './ArticleRedux';
import type { PageArticle } from './articlePages';

/** An article. Until its text has loaded, it has only the fields that lists show: those of `Article`. */
export type ArticleOrSummary = Article &
  Partial<Omit<NonNullable<StoredArticle['detail']>, keyof Article>>;

/**
 * One shared array, so that the result keeps its identity between renders.
 */
const none: readonly RelatedArticle[] = [];

export function useArticle({ articleId, summary }: PageArticle) {
  const cached = useLastCachedText(
    useSelector(({ article }) => {
      const stored = article.get(articleId);
      // An entry without `detail`, such as one that only failed, counts as not cached.
      return stored?.detail && stored;
    }),
  );
  // Selected separately, because an entry without `detail` is filtered out above and its error
  // would be lost.
  const error = useSelector(({ article }) => article.get(articleId)?.error ?? null);
  const detail = cached?.detail;
  const article: ArticleOrSummary | undefined = detail ?? summary;
  return { article, detail, related: cached?.related ?? none, error };
}
