import { timeSince } from '@/Platform/timeSince';
import { put, type SagaGenerator, select, take } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { takeLatest } from '@/Store/sagas';
import { accountSlot } from './accountSlot';
import { authApi } from './clients';
import { isConnectionError } from './http';
import { fields, optional, unchecked } from './parsers';
import { tokenSelector } from './ServiceTokenSelectors';
import { TokenActions } from './TokenRedux';

const { generateTokensRequest, generateTokensSuccess, generateTokensFailure } = TokenActions;

export const tokenSagas = [
  takeLatest(
    generateTokensRequest,
    () => retryOnReconnect(generateTokens),
    () => generateTokensFailure(''),
  ),
];

const readErrors = optional(fields({ errors: unchecked }), { errors: undefined });

function* generateTokens(): SagaGenerator<boolean> {
  const { userJwt } = accountSlot.get();
  const member = yield* select(userJwt);
  const response = yield* authApi.generateTokens();
  // What comes after the member has left is not for the one who follows.
  const isHere = member === (yield* select(userJwt));
  if (!response.ok || !isHere) {
    yield* put(generateTokensFailure(readErrors(response.data).errors ?? ''));
    return isHere && isConnectionError(response.problem);
  }
  yield* put(generateTokensSuccess(response.data.items));
  const renewed = {
    userJwt: yield* select(tokenSelector('userJwt')),
    accessToken: yield* select(tokenSelector('legacy')),
  };
  for (const action of accountSlot.get().updateTokens(renewed)) yield* put(action);
  return false;
}

/** Keeps the service tokens of a member young. An exchange may also have brought none for his notifications. */
export function* updateServiceTokensIfNeeded(): SagaGenerator {
  const { tokens, app } = yield* select((state) => state);
  const isMissing = !Object.values(tokens.tokens.notificationCenter ?? {}).some(Boolean);
  const isOld = timeSince(tokens.tokensLastUpdated) > (app.appConfig.serviceTokensValidForMs ?? 0);
  if (isMissing || isOld) yield* renewServiceTokens();
}

/** For who misses one of them: they all come together. Guests have none. */
export function* renewServiceTokens(): SagaGenerator {
  const state = yield* select((whole) => whole);
  if (state.tokens.isFetching || !accountSlot.get().isMember(state)) return;
  yield* put(generateTokensRequest());
}

/** For who can't go on without one: ends when they are there, or can't be had. */
export function* waitForServiceTokens(): SagaGenerator {
  yield* renewServiceTokens();
  if (yield* select(({ tokens }) => tokens.isFetching))
    yield* take(generateTokensSuccess, generateTokensFailure);
}
