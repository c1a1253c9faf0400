import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { TransactionItem } from './CurrencyParsers';

type Points = {
  balance: number;
  isPhoneBinded: boolean | null;
  /** Whether the member may pay and collect points. */
  isWhitelisted: boolean | null;
  /** Only the latest transactions. `TransactionList` has all of them. */
  transactions: readonly TransactionItem[];
  /** How many points expire next. `expiredDate` is the server's date string. */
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
  /** Why the last request failed. `errorMessage` is the text for the user. */
  problem: null as string | null,
  errorMessage: '',
  referralsSuccess: false,
  referralsErrorMessage: '',
  /** True after the member has redeemed a referral code. */
  pointUpdated: false,
})();

/** The member's points, as last loaded from the server. */
export const MyMembershipPoint = defineSlice(
  {
    key: 'myMembershipPoint',
    initial: INITIAL_STATE,
    // The balance is private, so don't store it on the device.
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
