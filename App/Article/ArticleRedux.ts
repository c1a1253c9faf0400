import { Map } from 'immutable';
import type { Article } from '@/News';
import { keepLatest, latestFirst } from '@/Reading';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import type { ArticleDetail } from './ArticleDetail';

/** An article that the server names beside another one. */
export type RelatedArticle = { data: Article; source: string };

/** An article of this run, as far as it has come. */
export type StoredArticle = {
  articleId: string;
  detail?: ArticleDetail & { commentUrl: string; language: string };
  fetching: boolean;
  error: string | null;
  related: readonly RelatedArticle[];
};

const ArticleStateRecord = defineRecord('ArticleStateRecord', {
  data: Map<string, StoredArticle>(),
  /** Of the articles that have arrived, the latest first. */
  lruArticleIds: [] as readonly string[],
});

const INITIAL_STATE = ArticleStateRecord();
type State = typeof INITIAL_STATE;

const change = (state: State, articleId: string, changes: Partial<StoredArticle>) =>
  state.setIn(['data', articleId], {
    ...(state.data.get(articleId) ?? { articleId, fetching: false, error: null, related: [] }),
    ...changes,
  });

export const ArticleSlice = defineSlice(
  { key: 'article', initial: INITIAL_STATE, clearedBy: 'nothing' },
  (on) => ({
    articleRequest: on(
      (articleId: string | number) => ({ articleId: String(articleId) }),
      (state, { articleId }) => change(state, articleId, { fetching: true, error: null }),
    ),
    articleSuccess: on(
      (articleId: string, detail: NonNullable<StoredArticle['detail']>) => ({ articleId, detail }),
      (state, { articleId, detail }) => {
        const latest = latestFirst(state.lruArticleIds, articleId);
        return change(state, articleId, { detail, fetching: false })
          .set('lruArticleIds', latest)
          .update('data', (articles) => keepLatest(articles, latest));
      },
    ),
    articleFailure: on(
      (articleId: string, error: string) => ({ articleId, error }),
      (state, { articleId, error }) => change(state, articleId, { fetching: false, error }),
    ),
    relatedArticleRequest: on((articleId: string | number) => ({ articleId: String(articleId) })),
    relatedArticleSuccess: on(
      (articleId: string, related: readonly RelatedArticle[]) => ({ articleId, related }),
      (state, { articleId, related }) => change(state, articleId, { related }),
    ),
  }),
);

export const { Actions: ArticleActions } = ArticleSlice;

/** What is known of an article that was opened from beside another one. */
export function summariesOf({ article }: StoreState, articleId: string): Article[] {
  for (const { related } of article.data.values()) {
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
