import { comesBack } from '@/Store/comesBack';
import { put, type Steps, select } from '@/Store/effects';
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

/** Asks for the service tokens of a member when there are none, or when they have grown old. */
export function* updateServiceTokensIfNeeded(): Steps {
  const state = yield* select((whole) => whole);
  const { tokens, tokensLastUpdated, isFetching } = state.tokens;
  if (isFetching || !memberSlots.get().isMember(state)) return;
  const isMissing = !Object.values(tokens).some(Boolean);
  const isOld = Date.now() - tokensLastUpdated > (state.app.appConfig.serviceTokensValidForMs ?? 0);
  if (isMissing || isOld) yield* put(generateTokensRequest());
}
