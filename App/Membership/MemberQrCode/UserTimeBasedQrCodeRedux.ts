import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = defineRecord('UserTimeBasedQrCodeRecord', {
  /** Why the last request failed. `errorMessage` is the text for the user. */
  problem: null as string | null,
  errorMessage: '',
  fetching: false,
  /**
   * The text of the QR code. Another member who scans the code can transfer points to or from this member's account.
   */
  token: null as string | null,
  qrCodeDataUri: null as string | null,
  /** How long the code is valid after the response has arrived, in seconds. */
  secToExpire: null as number | null,
})();

/** The QR code that the member shows to other members. */
export const UserTimeBasedQrCode = defineSlice(
  {
    key: 'userTimeBasedQrCode',
    initial: INITIAL_STATE,
    resetOn: 'memberLogout',
  },
  (on) => ({
    /** Requests a new code. The old code stays visible until the new one has loaded. */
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
