import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { type ServiceTokens, serviceTokens } from './AuthApi';

const NO_TOKENS: ServiceTokens = { comment: null, getStream: null, ticketing: null };

const INITIAL_STATE = defineRecord('TokensRecord', {
  tokens: NO_TOKENS,
  isFetching: false,
  /** What the server said when it refused the last exchange. */
  error: null as unknown,
  /** When the last exchange succeeded, in milliseconds; a failed one leaves it. */
  tokensLastUpdated: 0,
})();

/** The tokens with which the member is known to the other services. */
export const Tokens = defineSlice(
  {
    key: 'tokens',
    initial: INITIAL_STATE,
    stored: {
      secret: true,
      transient: ['isFetching', 'error'],
      resetIfCorrupt: ['tokensLastUpdated'],
      read: (state) => state.update('tokens', serviceTokens),
    },
    resetOn: 'memberLogout',
  },
  (on) => ({
    generateTokensRequest: on(undefined, (state) => state.set('isFetching', true)),
    generateTokensSuccess: on(
      (tokens: ServiceTokens) => ({ tokens }),
      (state, { tokens }) =>
        state.merge({ isFetching: false, error: null, tokens, tokensLastUpdated: Date.now() }),
    ),
    generateTokensFailure: on(
      (error: unknown) => ({ error }),
      (state, { error }) => state.merge({ isFetching: false, error, tokens: NO_TOKENS }),
    ),
  }),
);

export const { Actions: TokenActions } = Tokens;

declare module '@/Store/state' {
  interface StoreState {
    tokens: typeof INITIAL_STATE;
  }
}
