import { put, race, type Steps, select, take } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { authApi } from './clients';
import { memberSlots } from './memberSlots';
import { anything, fields, optional } from './read';
import { tokenSelector } from './ServiceTokenSelectors';
import { TokenActions } from './TokenRedux';

export const tokenWorkers = [latest(TokenActions.generateTokensRequest, generateTokens)];

const readErrors = optional(fields({ errors: anything }), { errors: undefined });

function* generateTokens(): Steps {
  const { response } = yield* race({
    response: authApi.generateTokens(),
    // What comes after the member has left is not for the one who follows.
    left: take(TokenActions.resetTokens),
  });
  if (!response?.ok) {
    yield* put(TokenActions.generateTokensFailure(readErrors(response?.data).errors ?? ''));
    return;
  }
  yield* put(TokenActions.generateTokensSuccess(response.data.items));
  const renewed = {
    userJwt: yield* select(tokenSelector('userJwt')),
    accessToken: yield* select(tokenSelector('legacy')),
  };
  for (const action of memberSlots.get().renew(renewed)) yield* put(action);
}

/** Renews the service tokens of a member when they have grown old. */
export function* updateServiceTokensIfNeeded(): Steps {
  const { isLoggedIn, age, validity } = yield* select((state) => ({
    isLoggedIn: memberSlots.get().isLoggedIn(state),
    age: Date.now() - state.tokens.tokensLastUpdated,
    validity: state.app.appConfig.serviceTokensValidForMs ?? 0,
  }));
  if (isLoggedIn && age > validity) yield* put(TokenActions.generateTokensRequest());
}
