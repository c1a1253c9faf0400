/*
 * Keeps the list of video categories and a flag that tells whether a request for it is running.
 * The request action sets the flag, and success and failure both clear it. An empty result leaves
 * the stored list in place, so the list has at least the built-in category from the start.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

type VideoCategory = { id: string; publishName: string };

const CategorizedVideoListRecord = defineRecord('CategorizedVideoListRecord', {
  fetching: false,
  /** The categories of the videos. Never empty. */
  categoryList: [{ id: '1', publishName: '首页' }] as readonly VideoCategory[],
});

/**
 * The reset action returns this same record, so it restores the built-in category and also clears
 * `fetching`.
 */
const INITIAL_STATE = CategorizedVideoListRecord();

export const CategorizedVideoList = defineSlice(
  { key: 'categorizedVideoList', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    getVideoCategoryListRequest: on(undefined, (state) => state.set('fetching', true)),
    getVideoCategoryListSuccess: on(
      (categoryList: readonly VideoCategory[]) => ({ categoryList }),
      (state, { categoryList }) =>
        state.merge({
          fetching: false,
          categoryList: categoryList.length ? categoryList : state.categoryList,
        }),
    ),
    getVideoCategoryListFailure: on(undefined, (state) => state.set('fetching', false)),
    resetVideoCategoryList: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: CategorizedVideoListActions } = CategorizedVideoList;

declare module '@/Store/state' {
  interface StoreState {
    categorizedVideoList: typeof INITIAL_STATE;
  }
}
