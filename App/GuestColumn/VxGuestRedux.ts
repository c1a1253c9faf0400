import { OrderedMap } from 'immutable';
import { type HeldText, holdTexts } from '@/Reading';
import { defineSlice } from '@/Store/slice';
import type { VxGuestDetail } from './VxGuestDetail';

type StoredPost = HeldText<VxGuestDetail>;

const INITIAL_STATE = OrderedMap<string, StoredPost>();
const { request, success, failure } = holdTexts<StoredPost>({
  fetching: false,
  error: null,
});

export const VxGuestSlice = defineSlice(
  { key: 'vxGuest', initial: INITIAL_STATE, clearedBy: 'nothing' },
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

declare module '@/Store/state' {
  interface StoreState {
    vxGuest: typeof INITIAL_STATE;
  }
}
