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
  const loaded = useSelector(({ article }) => {
    const stored = article.data.get(articleId);
    return stored?.detail && stored;
  });
  const error = useSelector(({ article }) => article.data.get(articleId)?.error ?? null);
  // The store lets go of old articles; a reader who comes back to one finds it as he left it.
  const [last, setLast] = useState(loaded);
  if (loaded && loaded !== last) setLast(loaded);
  const held = last?.detail;
  const article: KnownArticle | undefined = held ?? summary;
  return { article, held, related: last?.related ?? none, error };
}
