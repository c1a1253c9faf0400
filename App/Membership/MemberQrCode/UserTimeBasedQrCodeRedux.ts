import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = defineRecord('UserTimeBasedQrCodeRecord', {
  /** Why the last request failed, and what the member reads of it. */
  problem: null as string | null,
  errorMessage: '',
  fetching: false,
  /** What the code says; the account it stands for can be paid and charged with it. */
  token: null as string | null,
  qrCodeDataUri: null as string | null,
  /** In seconds, from when the service gave it. */
  secToExpire: null as number | null,
})();

/** The code that the member shows to another one. */
export const UserTimeBasedQrCode = defineSlice(
  {
    key: 'userTimeBasedQrCode',
    initial: INITIAL_STATE,
    resetOn: 'memberLogout',
  },
  (on) => ({
    /** What is shown stays until there is another. */
    userTimeBasedQrCodeRequest: on(undefined, (state) =>
      state.merge({ fetching: true, problem: null }),
    ),
    userTimeBasedQrCodeSuccess: on(
      (token: string, qrCodeDataUri: string, secToExpire: number) => ({
        token,
        qrCodeDataUri,
        secToExpire,
      }),
      (_, { token, qrCodeDataUri, secToExpire }) =>
        INITIAL_STATE.merge({ token, qrCodeDataUri, secToExpire }),
    ),
    userTimeBasedQrCodeFailure: on(
      (problem: string, errorMessage: string) => ({ problem, errorMessage }),
      (state, { problem, errorMessage }) =>
        state.merge({ fetching: false, problem, errorMessage, qrCodeDataUri: null }),
    ),
    userTimeBasedQrCodeReset: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: UserTimeBasedQrCodeActions } = UserTimeBasedQrCode;

declare module '@/Store/state' {
  interface StoreState {
    userTimeBasedQrCode: typeof INITIAL_STATE;
  }
}
