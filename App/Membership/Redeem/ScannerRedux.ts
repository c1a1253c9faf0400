import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

export const ScannerRecord = defineRecord('ScannerRecord', {
  /** The ID of the scan that the other fields describe. */
  scanId: null as string | null,
  fetching: false,
  error: null as true | null,
  errorCode: null as number | null,
  title: '',
  /** The name of the icon, a key of `Images`. */
  icon: '',
  header: '',
  /** The text that explains why the code was rejected. */
  body: '',
  amount: 0,
  footer: '',
});

const INITIAL_STATE = ScannerRecord();
type State = typeof INITIAL_STATE;

type ResultTexts = { title: string; icon: string; header: string; footer: string };
export type Reward = ResultTexts & { amount: number };
export type Rejection = ResultTexts & { errorCode: number; body: string };

/** Stores the result of redeeming a code, unless the user has scanned another code while the request was pending. */
const storeScanResult = (
  state: State,
  scanId: string,
  result: Partial<ReturnType<State['toObject']>>,
) => (state.scanId === scanId ? state.merge({ ...result, fetching: false }) : state);

/** The result of the last request to redeem a code for points. */
export const Scanner = defineSlice(
  { key: 'scanner', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    rewardsRedeemRequest: on(
      (code: string, scanId: string) => ({ code, scanId }),
      (_, { scanId }) => ScannerRecord({ scanId, fetching: true }),
    ),
    rewardsRedeemSuccess: on(
      (scanId: string, reward: Reward) => ({ scanId, reward }),
      (state, { scanId, reward }) => storeScanResult(state, scanId, reward),
    ),
    rewardsRedeemFailure: on(
      (scanId: string, rejection: Rejection) => ({ scanId, rejection }),
      (state, { scanId, rejection }) =>
        storeScanResult(state, scanId, { ...rejection, error: true }),
    ),
  }),
);

export const { Actions: ScannerActions } = Scanner;

declare module '@/Store/state' {
  interface StoreState {
    scanner: State;
  }
}
