/*
 * Keeps the articles by ID, each with the state of its text and its related articles. The text
 * goes through the request, success and failure reducers of the shared text cache, while related
 * articles are merged in separately. Either part can arrive first.
 */
import { OrderedMap } from 'immutable';
import type { Article } from '@/News';
import { type CachedText, createTextCache } from '@/Reading';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import type { ArticleDetail } from './ArticleDetail';

/** `source` is the system that recommended the article. */
export type RelatedArticle = { data: Article; source: string };

type Detail = ArticleDetail & { language: string };

export type StoredArticle = CachedText<Detail> & { related: readonly RelatedArticle[] };

/**
 * Starting value for an ID that has no entry yet, so related articles can be stored before the
 * text.
 */
const emptyArticle: StoredArticle = { fetching: false, error: null, related: [] };
const INITIAL_STATE = OrderedMap<string, StoredArticle>();
const { request, success, failure } = createTextCache(emptyArticle);

/**
 * The request actions turn the ID into a string, because the map treats 7 and '7' as different
 * keys. `relatedArticleRequest` has no reducer: it changes no state and serves as a signal for the
 * saga.
 */
export const ArticleSlice = defineSlice(
  { key: 'article', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    articleRequest: on((articleId: string | number) => ({ articleId: String(articleId) }), request),
    articleSuccess: on((articleId: string, detail: Detail) => ({ articleId, detail }), success),
    articleFailure: on((articleId: string, error: string) => ({ articleId, error }), failure),
    relatedArticleRequest: on((articleId: string | number) => ({ articleId: String(articleId) })),
    relatedArticleSuccess: on(
      (articleId: string, related: readonly RelatedArticle[]) => ({ articleId, related }),
      (articles, { articleId, related }) =>
        articles.update(articleId, emptyArticle, (article) => ({ ...article, related })),
    ),
  }),
);

export const { Actions: ArticleActions } = ArticleSlice;

/** Finds the summary of an article in the related articles of all stored articles. Returns at most one. */
export function findRelatedSummaries({ article }: StoreState, articleId: string): Article[] {
  // Stops at the first match, so a summary listed under several articles is returned once.
  for (const { related } of article.values()) {
    const found = related.find(({ data }) => data.articleId === articleId);
    if (found) return [found.data];
  }
  return [];
}

declare module '@/Store/state' {
  interface StoreState {
    article: typeof INITIAL_STATE;
  }
}
