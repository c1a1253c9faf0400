import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { TransactionItem } from './CurrencyParsers';

type Points = {
  balance: number;
  isPhoneBinded: boolean | null;
  /** The member may pay and collect. */
  isWhitelisted: boolean | null;
  /** The latest ones. */
  transactions: readonly TransactionItem[];
  /** How many expire next, and when, as the service writes it. */
  expiredPoint: number;
  expiredDate: string;
};

const NO_POINTS: Points = {
  balance: 0,
  isPhoneBinded: false,
  isWhitelisted: false,
  transactions: [],
  expiredPoint: 0,
  expiredDate: '',
};

const INITIAL_STATE = defineRecord('MyMembershipPointRecord', {
  ...NO_POINTS,
  fetching: false,
  /** Why the last request failed, and what the member reads of it. */
  problem: null as string | null,
  errorMessage: '',
  referralsSuccess: false,
  referralsErrorMessage: '',
  /** A referral has granted points. */
  pointUpdated: false,
})();

/** What the member has, as the points service last said it. */
export const MyMembershipPoint = defineSlice(
  {
    key: 'myMembershipPoint',
    initial: INITIAL_STATE,
    // How much somebody has stays off the device.
    stored: { write: ({ pointUpdated }) => INITIAL_STATE.merge({ pointUpdated }) },
    resetOn: 'memberLogout',
  },
  (on) => ({
    myMembershipPointRequest: on(undefined, (state) =>
      state.merge({
        ...NO_POINTS,
        isPhoneBinded: null,
        isWhitelisted: null,
        fetching: true,
        problem: null,
        errorMessage: '',
      }),
    ),
    myMembershipPointSuccess: on(
      (points: Points) => ({ points }),
      (state, { points }) => state.merge({ ...points, fetching: false }),
    ),
    myMembershipPointFailure: on(
      (problem: string, errorMessage: string) => ({ problem, errorMessage }),
      (state, { problem, errorMessage }) =>
        state.merge({ ...NO_POINTS, fetching: false, problem, errorMessage }),
    ),
    reset: on(undefined, () => INITIAL_STATE),

    referralsRequest: on(
      (code: string) => ({ code }),
      (state) => state.merge({ referralsSuccess: false, referralsErrorMessage: '' }),
    ),
    referralsSuccess: on(undefined, (state) =>
      state.merge({ referralsSuccess: true, pointUpdated: true }),
    ),
    referralsFailure: on(
      (referralsErrorMessage: string) => ({ referralsErrorMessage }),
      (state, { referralsErrorMessage }) => state.merge({ referralsErrorMessage }),
    ),
  }),
);

export const { Actions: MyMembershipPointActions } = MyMembershipPoint;

declare module '@/Store/state' {
  interface StoreState {
    myMembershipPoint: typeof INITIAL_STATE;
  }
}
