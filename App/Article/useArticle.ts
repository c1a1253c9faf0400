import { useState } from 'react';
import type { Article } from '@/News';
import { useSelector } from '@/Store/hooks';
import type { RelatedArticle, StoredArticle } from './ArticleRedux';
import type { PageArticle } from './articlePages';

/** An article as far as it is known: a summary until it has come itself. */
export type KnownArticle = Article &
  Partial<Omit<NonNullable<StoredArticle['detail']>, keyof Article>>;

const none: readonly RelatedArticle[] = [];

export function useArticle({ articleId, summary }: PageArticle) {
  const stored = useSelector((state) => state.article.data.get(articleId));
  // The store lets go of old articles; a reader who comes back to one finds it as he left it.
  const [loaded, setLoaded] = useState(stored);
  if (stored?.detail && stored !== loaded) setLoaded(stored);
  const article: KnownArticle | undefined = loaded?.detail ?? summary;
  return {
    article,
    held: loaded?.detail,
    related: loaded?.related ?? none,
    error: stored?.error ?? null,
  };
}
