import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

export const ScannerRecord = defineRecord('ScannerRecord', {
  /** The scan that asked last. */
  scan: null as string | null,
  fetching: false,
  error: null as true | null,
  errorCode: null as number | null,
  title: '',
  /** A name of `Images`. */
  icon: '',
  header: '',
  /** Why a code was refused. */
  body: '',
  amount: 0,
  footer: '',
});

const INITIAL_STATE = ScannerRecord();
type State = typeof INITIAL_STATE;

type Words = { title: string; icon: string; header: string; footer: string };
export type Reward = Words & { amount: number };
export type Refusal = Words & { errorCode: number; body: string };

/** What has come of one scan says nothing of a newer one. */
const answered = (state: State, scan: string, answer: Partial<ReturnType<State['toObject']>>) =>
  state.scan === scan ? state.merge({ ...answer, fetching: false }) : state;

/** Codes that are redeemed for points, one at a time. */
export const Scanner = defineSlice(
  { key: 'scanner', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    rewardsRedeemRequest: on(
      (code: string, scan: string) => ({ code, scan }),
      (_, { scan }) => ScannerRecord({ scan, fetching: true }),
    ),
    rewardsRedeemSuccess: on(
      (scan: string, reward: Reward) => ({ scan, reward }),
      (state, { scan, reward }) => answered(state, scan, reward),
    ),
    rewardsRedeemFailure: on(
      (scan: string, refusal: Refusal) => ({ scan, refusal }),
      (state, { scan, refusal }) => answered(state, scan, { ...refusal, error: true }),
    ),
  }),
);

export const { Actions: ScannerActions } = Scanner;

declare module '@/Store/state' {
  interface StoreState {
    scanner: State;
  }
}
