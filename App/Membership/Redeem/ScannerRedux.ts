import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const ScannerRecord = defineRecord('ScannerRecord', {
  /** The result screen that asked last. */
  screenKey: null as string | null,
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

/** An answer to who has signed out meanwhile is nobody's. */
const answered = (state: State, answer: Partial<ReturnType<State['toObject']>>) =>
  state.fetching ? state.merge({ ...answer, fetching: false }) : state;

/** Codes that are redeemed for points, one at a time. */
export const Scanner = defineSlice(
  { key: 'scanner', initial: INITIAL_STATE, clearedBy: 'memberEnd' },
  (on) => ({
    rewardsRedeemRequest: on(
      (code: string, screenKey: string) => ({ code, screenKey }),
      (_, { screenKey }) => ScannerRecord({ screenKey, fetching: true }),
    ),
    rewardsRedeemSuccess: on(
      (reward: Reward) => ({ reward }),
      (state, { reward }) => answered(state, reward),
    ),
    rewardsRedeemFailure: on(
      (refusal: Refusal) => ({ refusal }),
      (state, { refusal }) => answered(state, { ...refusal, error: true }),
    ),
  }),
);

export const { Types: ScannerTypes, Actions: ScannerActions } = Scanner;

declare module '@/Store/state' {
  interface StoreState {
    scanner: State;
  }
}
