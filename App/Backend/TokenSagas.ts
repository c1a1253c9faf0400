import { millisecondsSince } from '@/Platform/millisecondsSince';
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

const parseErrors = optional(fields({ errors: unchecked }), { errors: undefined });

function* generateTokens(): SagaGenerator<boolean> {
  const { userJwt } = accountSlot.get();
  const member = yield* select(userJwt);
  const response = yield* authApi.generateTokens();
  // Ignore the response if the member has signed out during the request.
  const isSameMember = member === (yield* select(userJwt));
  if (!response.ok || !isSameMember) {
    yield* put(generateTokensFailure(parseErrors(response.data).errors ?? ''));
    return isSameMember && isConnectionError(response.problem);
  }
  yield* put(generateTokensSuccess(response.data.items));
  const renewed = {
    userJwt: yield* select(tokenSelector('userJwt')),
    accessToken: yield* select(tokenSelector('legacy')),
  };
  for (const action of accountSlot.get().updateTokens(renewed)) yield* put(action);
  return false;
}

/** Renews the member's service tokens if they are old or if the notification tokens are missing. */
export function* updateServiceTokensIfNeeded(): SagaGenerator {
  const { tokens, app } = yield* select((state) => state);
  const isMissing = !Object.values(tokens.tokens.notificationCenter ?? {}).some(Boolean);
  const isOld =
    millisecondsSince(tokens.tokensLastUpdated) > (app.appConfig.serviceTokensValidForMs ?? 0);
  if (isMissing || isOld) yield* requestServiceTokens();
}

/** Fetches all service tokens in one request. Does nothing for guests, or if a request is already pending. */
function* requestServiceTokens(): SagaGenerator {
  const state = yield* select((whole) => whole);
  if (state.tokens.isFetching || !accountSlot.get().isMember(state)) return;
  yield* put(generateTokensRequest());
}

/** Fetches the service tokens and waits until the request has succeeded or failed. */
export function* waitForServiceTokens(): SagaGenerator {
  yield* requestServiceTokens();
  if (yield* select(({ tokens }) => tokens.isFetching))
    yield* take(generateTokensSuccess, generateTokensFailure);
}
