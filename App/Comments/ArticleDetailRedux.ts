/*
 * Holds one comment bar state per screen in an immutable Map, so that several open screens don't
 * affect each other. Setting replaces the entry of a key, deleting drops it, and the selector
 * returns idle for a key without an entry.
 */
import { Map } from 'immutable';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import { type CommentBarState, idle } from './CommentBarState';

const INITIAL_STATE = Map<string, CommentBarState>();

/** The state of each open screen's comment bar, keyed by route key. */
export const ArticleDetail = defineSlice(
  {
    key: 'ui.articleDetail',
    initial: INITIAL_STATE,
    resetOn: 'ssoLogout',
    // Keeps the keys but resets each bar, so a reply or report begun before the logout doesn't
    // stay open.
    afterLogout: (state) => state.map(() => idle),
  },
  (on) => ({
    setArticleDetailAction: on(
      (key: string, articleDetailAction: CommentBarState) => ({ key, articleDetailAction }),
      (state, { key, articleDetailAction }) => state.set(key, articleDetailAction),
    ),
    deleteScreenState: on(
      (key: string) => ({ key }),
      (state, { key }) => state.delete(key),
    ),
  }),
);

export const { Actions: ArticleDetailActions } = ArticleDetail;

export const articleDetailActionSelector =
  ({ ui }: StoreState) =>
  (key: string): CommentBarState =>
    ui.articleDetail.get(key) ?? idle;

/**
 * Adds the slice to the type of the ui state. The property name must match the second part of the
 * slice key 'ui.articleDetail'.
 */
declare module '@/Store/state' {
  interface UiState {
    articleDetail: typeof INITIAL_STATE;
  }
}
