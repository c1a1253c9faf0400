/*
 * Stores posts by article ID, together with the state of their requests. The handling of request,
 * success and failure comes from the shared text cache; the slice only defines the actions, which
 * carry the article ID.
 */
import { OrderedMap } from 'immutable';
import { type CachedText, createTextCache } from '@/Reading';
import { defineSlice } from '@/Store/slice';
import type { VxGuestDetail } from './VxGuestDetail';

type StoredPost = CachedText<VxGuestDetail>;

const INITIAL_STATE = OrderedMap<string, StoredPost>();
const { request, success, failure } = createTextCache<StoredPost>({
  fetching: false,
  error: null,
});

export const VxGuestSlice = defineSlice(
  { key: 'vxGuest', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    vxguestRequest: on((articleId: string) => ({ articleId }), request),
    vxguestSuccess: on(
      (articleId: string, detail: VxGuestDetail) => ({ articleId, detail }),
      success,
    ),
    vxguestFailure: on((articleId: string, error: string) => ({ articleId, error }), failure),
  }),
);

export const { Actions: VxGuestActions } = VxGuestSlice;

/**
 * Adds the slice to the type of the store from here. The property name must match the `key` of the
 * slice, or selectors would be typed for a state that doesn't exist.
 */
declare module '@/Store/state' {
  interface StoreState {
    vxGuest: typeof INITIAL_STATE;
  }
}
