import { Map } from 'immutable';
import { keepLatest, latestFirst } from '@/Reading';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { VxGuestDetail } from './VxGuestDetail';

/** A post of this run, as far as it has come. */
type StoredPost = {
  articleId: string;
  detail?: VxGuestDetail;
  fetching: boolean;
  error: string | null;
};

const VxGuestStateRecord = defineRecord('VxGuestStateRecord', {
  data: Map<string, StoredPost>(),
  /** Of the posts that have arrived, the latest first. */
  lruVxGuestIds: [] as readonly string[],
});

const INITIAL_STATE = VxGuestStateRecord();
type State = typeof INITIAL_STATE;

const change = (state: State, articleId: string, changes: Partial<StoredPost>) =>
  state.setIn(['data', articleId], {
    ...(state.data.get(articleId) ?? { articleId, fetching: false, error: null }),
    ...changes,
  });

export const VxGuestSlice = defineSlice(
  { key: 'vxGuest', initial: INITIAL_STATE, clearedBy: 'nothing' },
  (on) => ({
    vxguestRequest: on(
      (articleId: string) => ({ articleId }),
      (state, { articleId }) => change(state, articleId, { fetching: true, error: null }),
    ),
    vxguestSuccess: on(
      (articleId: string, detail: VxGuestDetail) => ({ articleId, detail }),
      (state, { articleId, detail }) => {
        const latest = latestFirst(state.lruVxGuestIds, articleId);
        return change(state, articleId, { detail, fetching: false })
          .set('lruVxGuestIds', latest)
          .update('data', (posts) => keepLatest(posts, latest));
      },
    ),
    vxguestFailure: on(
      (articleId: string, error: string) => ({ articleId, error }),
      (state, { articleId, error }) => change(state, articleId, { fetching: false, error }),
    ),
  }),
);

export const { Actions: VxGuestActions } = VxGuestSlice;

declare module '@/Store/state' {
  interface StoreState {
    vxGuest: typeof INITIAL_STATE;
  }
}
