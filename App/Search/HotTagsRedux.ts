/*
 * Keeps the popular search terms in the store, with the index of the one to show. A request or a
 * failure changes only the two flags, so the earlier terms stay usable meanwhile; a success
 * replaces the terms and the index together.
 */
import { list, text } from '@/Backend/parsers';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';

const HotTagsRecord = defineRecord('HotTagsStateRecord', {
  /** The most popular search terms. */
  tags: [] as readonly string[],
  /** Index of the tag that the search button shows. */
  hotIndex: 0,
  isFetching: false,
  isHavingError: false,
});

const INITIAL_STATE = HotTagsRecord();

/**
 * The random index is drawn in the action creator, which keeps the reducer pure. For 5 tags it is
 * 0 to 4. For no tags it is 0, and `searchPlaceholderSelector` then returns undefined.
 */
export const HotTags = defineSlice(
  {
    key: 'hotTags',
    initial: INITIAL_STATE,
    stored: {
      transient: ['isFetching', 'isHavingError'],
      read: (state) => state.update('tags', list(text)),
    },
    resetOn: 'nothing',
  },
  (on) => ({
    getHotTagsRequest: on(undefined, (state) =>
      state.merge({ isFetching: true, isHavingError: false }),
    ),
    getHotTagsSuccess: on(
      (tags: readonly string[]) => ({
        tags,
        hotIndex: Math.floor(Math.random() * tags.length),
      }),
      (state, { tags, hotIndex }) =>
        state.merge({ tags, hotIndex, isFetching: false, isHavingError: false }),
    ),
    getHotTagsFailure: on(undefined, (state) =>
      state.merge({ isFetching: false, isHavingError: true }),
    ),
  }),
);

export const { Actions: HotTagsActions } = HotTags;

/** Returns the popular search term that the search button shows. */
export const searchPlaceholderSelector = ({ hotTags }: StoreState): string | undefined =>
  hotTags.tags[hotTags.hotIndex];

declare module '@/Store/state' {
  interface StoreState {
    hotTags: typeof INITIAL_STATE;
  }
}
