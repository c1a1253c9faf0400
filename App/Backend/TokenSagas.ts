import { timeSince } from '@/Platform/timeSince';
import { comesBack } from '@/Store/comesBack';
import { put, type Steps, select, take } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { authApi } from './clients';
import { isCutOff } from './http';
import { memberSlots } from './memberSlots';
import { anything, fields, optional } from './read';
import { tokenSelector } from './ServiceTokenSelectors';
import { TokenActions } from './TokenRedux';

const { generateTokensRequest, generateTokensSuccess, generateTokensFailure } = TokenActions;

export const tokenWorkers = [
  latest(
    generateTokensRequest,
    () => comesBack(generateTokens),
    () => generateTokensFailure(''),
  ),
];

const readErrors = optional(fields({ errors: anything }), { errors: undefined });

function* generateTokens(): Steps<boolean> {
  const { userJwt } = memberSlots.get();
  const member = yield* select(userJwt);
  const response = yield* authApi.generateTokens();
  // What comes after the member has left is not for the one who follows.
  const isHere = member === (yield* select(userJwt));
  if (!response.ok || !isHere) {
    yield* put(generateTokensFailure(readErrors(response.data).errors ?? ''));
    return isHere && isCutOff(response.problem);
  }
  yield* put(generateTokensSuccess(response.data.items));
  const renewed = {
    userJwt: yield* select(tokenSelector('userJwt')),
    accessToken: yield* select(tokenSelector('legacy')),
  };
  for (const action of memberSlots.get().renew(renewed)) yield* put(action);
  return false;
}

/** Keeps the service tokens of a member young. An exchange may also have brought none for his notifications. */
export function* updateServiceTokensIfNeeded(): Steps {
  const { tokens, app } = yield* select((state) => state);
  const isMissing = !Object.values(tokens.tokens.notificationCenter ?? {}).some(Boolean);
  const isOld = timeSince(tokens.tokensLastUpdated) > (app.appConfig.serviceTokensValidForMs ?? 0);
  if (isMissing || isOld) yield* renewServiceTokens();
}

/** For who misses one of them: they all come together. Guests have none. */
export function* renewServiceTokens(): Steps {
  const state = yield* select((whole) => whole);
  if (state.tokens.isFetching || !memberSlots.get().isMember(state)) return;
  yield* put(generateTokensRequest());
}

/** For who can't go on without one: ends when they are there, or can't be had. */
export function* awaitServiceTokens(): Steps {
  yield* renewServiceTokens();
  if (yield* select(({ tokens }) => tokens.isFetching))
    yield* take(generateTokensSuccess, generateTokensFailure);
}
