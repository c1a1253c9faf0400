import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { ServiceTokens } from './AuthApi';

const NO_TOKENS: ServiceTokens = { comment: null, getStream: null, ticketing: null };

const INITIAL_STATE = defineRecord('TokensRecord', {
  tokens: NO_TOKENS,
  isFetching: false,
  /** The error response of the last request for the tokens. */
  error: null as unknown,
  /** When the app last received the tokens. Unix time in milliseconds. */
  tokensLastUpdated: 0,
})();

/** The member's tokens for the comment, `getStream` and ticketing services. */
export const Tokens = defineSlice(
  {
    key: 'tokens',
    initial: INITIAL_STATE,
    stored: { secret: true, transient: ['isFetching', 'error'] },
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
