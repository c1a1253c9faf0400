import type { SignIn } from '@/Backend/accountSlot';
import { defineSlice } from '@/Store/slice';

/** Stored in place of the account ID if the ID is unknown. */
export const UNKNOWN_USER = 'unknown';

/** For each session, the ID of the account that is being signed out. Null if the session has no pending sign-out. */
const INITIAL_STATE: { readonly [Name in SignIn]: string | null } = { sso: null, member: null };

/**
 * The pending sign-outs. If the app is closed before all data is cleared, the next app start completes the
 * sign-out.
 */
export const PendingSignOut = defineSlice(
  { key: 'pendingSignOut', initial: INITIAL_STATE, stored: {}, resetOn: 'nothing' },
  (on) => ({
    updatePendingSignOut: on(
      (owners: Partial<typeof INITIAL_STATE>) => ({ owners }),
      (state, { owners }) => ({ ...state, ...owners }),
    ),
    /**
     * The sign-in page stores the session in cookies. If the OS kills the app, the next app start clears the cookies.
     */
    signInPageOpened: on(undefined, (state) => ({
      ...state,
      member: state.member ?? UNKNOWN_USER,
    })),
    signInPageCleared: on(undefined, (state) =>
      state.member === UNKNOWN_USER ? { ...state, member: null } : state,
    ),
    /** Dispatched when the store has been cleared. Then cookies and other data on the device are cleared. */
    storeCleared: on((signIns: readonly SignIn[]) => ({ signIns })),
  }),
);

export const { Actions: PendingSignOutActions } = PendingSignOut;

declare module '@/Store/state' {
  interface StoreState {
    pendingSignOut: typeof INITIAL_STATE;
  }
}
