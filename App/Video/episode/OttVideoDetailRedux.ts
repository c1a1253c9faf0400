/*
 * Keeps loaded episodes and their request states in an immutable Map, keyed by article ID. A
 * request marks its entry as fetching, and success, failure or server error ends that. Failures
 * merge into the entry, so an episode loaded earlier stays available, while success replaces the
 * entry.
 */
import { Map } from 'immutable';
import { defineSlice } from '@/Store/slice';
import type { Episode } from './Episode';

type StoredEpisode = {
  episode?: Episode;
  fetching: boolean;
  error: string | null;
  /** Whether the last request failed because the server is down or under maintenance. */
  isServerError: boolean;
};

const INITIAL_STATE = Map<string, StoredEpisode>();
type State = typeof INITIAL_STATE;

/**
 * Stands in for an article without an entry and resets the flags on success. It has no `episode`,
 * which is how readers tell that nothing has loaded yet.
 */
const emptyEpisode: StoredEpisode = { fetching: false, error: null, isServerError: false };

/**
 * Changes are spread last: `{ fetching: true, error: null }` on a loaded entry keeps its
 * `episode`. `set` returns a new Map and leaves the old state untouched.
 */
const updateEpisode = (state: State, articleId: string, changes: Partial<StoredEpisode>) =>
  state.set(articleId, { ...(state.get(articleId) ?? emptyEpisode), ...changes });

type EpisodeRef = { articleId: string };

/** The loaded episodes, by ID. Each episode has its own request state, so several episodes can load at once. */
export const OttVideoDetail = defineSlice(
  { key: 'ott.videoDetail', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    getOttVideoDetailRequest: on(
      (articleId: string): EpisodeRef => ({ articleId }),
      (state, { articleId }) => updateEpisode(state, articleId, { fetching: true, error: null }),
    ),
    getOttVideoDetailSuccess: on(
      (articleId: string, episode: Episode) => ({ articleId, episode }),
      (state, { articleId, episode }) => state.set(articleId, { ...emptyEpisode, episode }),
    ),
    getOttVideoDetailFailure: on(
      (articleId: string, error: string) => ({ articleId, error }),
      (state, { articleId, error }) =>
        updateEpisode(state, articleId, { fetching: false, error, isServerError: false }),
    ),
    getOttVideoDetailServerError: on(
      (articleId: string): EpisodeRef => ({ articleId }),
      (state, { articleId }) =>
        updateEpisode(state, articleId, { fetching: false, isServerError: true }),
    ),
    clearVideoDetails: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: OttVideoDetailActions } = OttVideoDetail;

/**
 * Adds this slice to the store's types by declaration merging. `OttState` is an interface, so
 * other modules can add their own `ott` fields.
 */
declare module '@/Store/state' {
  interface StoreState {
    ott: OttState;
  }
  interface OttState {
    videoDetail: State;
  }
}
