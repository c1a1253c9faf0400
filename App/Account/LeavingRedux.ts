import type { SignIn } from '@/Backend/accountSlot';
import { defineSlice } from '@/Store/slice';

/** In place of an account: who held none. */
export const NOBODY = 'nobody';

/** Who is on his way out, by the sign-in that ends. */
const INITIAL_STATE: { readonly [Name in SignIn]: string | null } = { sso: null, member: null };

/**
 * Stored before anything of a reader is cleared, and emptied once nothing of him is left: an app that was closed in
 * between goes on where it was.
 */
export const Leaving = defineSlice(
  { key: 'leaving', initial: INITIAL_STATE, stored: {}, resetOn: 'nothing' },
  (on) => ({
    readerLeaves: on(
      (leavers: Partial<typeof INITIAL_STATE>) => ({ leavers }),
      (state, { leavers }) => ({ ...state, ...leavers }),
    ),
    /** The sign-in page knows a reader before the app does. An app that is closed meanwhile forgets him too. */
    pageLearns: on(undefined, (state) => ({ ...state, member: state.member ?? NOBODY })),
    pageForgets: on(undefined, (state) =>
      state.member === NOBODY ? { ...state, member: null } : state,
    ),
    /** The store has forgotten him; now the rest of the phone does. */
    storeIsCleared: on((signIns: readonly SignIn[]) => ({ signIns })),
  }),
);

export const { Actions: LeavingActions } = Leaving;

declare module '@/Store/state' {
  interface StoreState {
    leaving: typeof INITIAL_STATE;
  }
}
