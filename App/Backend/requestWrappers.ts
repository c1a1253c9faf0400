import { onNetworkChange } from '@/Platform/Network/network';
import { call, put, type SagaGenerator, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';
import type { TokenOptions } from './client';
import type { ApiResponse } from './http';
import { NetworkStateActions } from './NetworkStateRedux';

/** A saga that sends a request once. The functions in this file wrap such a saga, for example to retry the request. */
type SendRequest = () => SagaGenerator<ApiResponse>;

/** Waits until the device is online, without a time limit, and then sends the request. */
export function* waitForNetworkAndSend(sendRequest: SendRequest): SagaGenerator<ApiResponse> {
  let isConnected = yield* select((state) => state.networkState.isConnected);
  while (!isConnected) ({ isConnected } = yield* take(NetworkStateActions.updateIsConnected));
  return yield* sendRequest();
}

/**
 * Sends a request. If the server rejects the token, refreshes the token and sends the request once more.
 * If the server still rejects the token, signs the user out.
 */
export function* sendWithToken(
  token: TokenOptions,
  sendRequest: SendRequest,
): SagaGenerator<ApiResponse> {
  const {
    signIn,
    getToken,
    ensureValid,
    isRejected,
    refresh,
    endedSignIn = signIn,
    rejectionMessage,
  } = token;
  const { authorization, endSignIn } = accountSlot.get();
  const getCredentials = (state: StoreState) =>
    getToken(state) ? `${authorization(state)} ${getToken(state)}` : null;
  if (ensureValid) yield* ensureValid();
  const sentCredentials = yield* select(getCredentials);
  const sentToken = yield* select(getToken);
  const response = yield* sendRequest();
  if (sentToken && refresh && isRejected?.(response)) {
    // Another request may have refreshed the token already.
    if (sentToken === (yield* select(getToken))) yield* refresh();
    return yield* sendWithToken(
      { ...token, ensureValid: undefined, refresh: undefined },
      sendRequest,
    );
  }
  // Ignore the rejection if no token was sent, or if the user has signed in again since.
  const isCurrent = sentCredentials !== null && sentCredentials === (yield* select(getCredentials));
  if (!isCurrent || !isRejected?.(response)) return response;
  yield* put(endSignIn(endedSignIn, rejectionMessage && (yield* select(rejectionMessage))));
  // Wait until the logout has canceled the calling saga. Otherwise this saga would show a second error message.
  yield* call(() => Promise.resolve());
  return response;
}

const MAX_RETRIES = 5;

/** Servers that didn't respond to any attempt of a request. Until they respond again, requests are not retried. */
const unreachableServers = new Set<string>();
onNetworkChange(() => unreachableServers.clear());

/** Sends a request. Retries it up to five times while `shouldRetry` returns true. */
export function* sendWithRetries(
  server: string,
  sendRequest: SendRequest,
  shouldRetry: (failed: ApiResponse) => boolean,
): SagaGenerator<ApiResponse> {
  let networkErrors = 0;
  function* attempt(): SagaGenerator<ApiResponse> {
    const response = yield* sendRequest();
    const { problem } = response;
    networkErrors = problem === 'NETWORK_ERROR' ? networkErrors + 1 : 0;
    if (networkErrors > MAX_RETRIES) unreachableServers.add(server);
    if (networkErrors === 0 && problem !== 'NOT_SENT') unreachableServers.delete(server);
    return response;
  }
  let response = yield* attempt();
  const isDone = () =>
    response.ok ||
    response.problem === 'NOT_SENT' ||
    !shouldRetry(response) ||
    unreachableServers.has(server);
  for (let retries = 0; !isDone() && retries < MAX_RETRIES; retries++) {
    response = { ...(yield* attempt()), isRetry: true };
  }
  return response;
}
