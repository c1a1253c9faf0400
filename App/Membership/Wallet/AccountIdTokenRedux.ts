import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';

const INITIAL_STATE = {
  token: null as string | null,
  isFetched: false,
  isLoggedIn: false,
};
type State = typeof INITIAL_STATE;

/** The token that identifies the member on the wallet and coupon pages. */
export const AccountIdToken = defineSlice(
  {
    key: 'walletV2.accountIdToken',
    initial: INITIAL_STATE,
    prefix: 'WALLET_PAYMENT_',
    resetOn: 'memberLogout',
  },
  (on, sets) => ({
    reset: on(undefined, () => INITIAL_STATE),
    setAccountIdToken: sets('token'),
    setIsFetched: sets('isFetched'),
    setIsLoggedIn: sets('isLoggedIn'),
  }),
);

export const { Actions: AccountIdTokenActions } = AccountIdToken;

export const accountIDTokenSelector = ({ walletV2 }: StoreState) => walletV2.accountIdToken.token;

/**
 * Whether the wallet and coupon pages can load. For signed-in users, the app first has to fetch the token for the URL.
 */
export const webViewVisibilitySelector = ({ walletV2: { accountIdToken } }: StoreState) =>
  !accountIdToken.isLoggedIn || accountIdToken.isFetched;

declare module '@/Store/state' {
  interface WalletState {
    accountIdToken: State;
  }
}
