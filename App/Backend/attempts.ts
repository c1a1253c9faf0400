import { onNetworkChange } from '@/Platform/Network/network';
import { call, put, type SagaGenerator, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';
import type { TokenOptions } from './client';
import type { ApiResponse } from './http';
import { NetworkStateActions } from './NetworkStateRedux';

/** One way to the server and back. A call puts around it what it needs of these. */
type Attempt = () => SagaGenerator<ApiResponse>;

/** Waits, however long, until the device is online. */
export function* whenOnline(attempt: Attempt): SagaGenerator<ApiResponse> {
  let isConnected = yield* select((state) => state.networkState.isConnected);
  while (!isConnected) ({ isConnected } = yield* take(NetworkStateActions.updateIsConnected));
  return yield* attempt();
}

/**
 * Ends the sign-in when the answer says that the server refused its token. Where another can be had, the call is
 * repeated first: what was refused was not done.
 */
export function* withToken(token: TokenOptions, attempt: Attempt): SagaGenerator<ApiResponse> {
  const {
    signIn: of,
    getToken: held,
    ensureValid: renew,
    isRejected: isRefused,
    refresh: replace,
    endedSignIn: ends = of,
    rejectionMessage: refusalText,
  } = token;
  const { authorization, endSignIn } = accountSlot.get();
  const shown = (state: StoreState) =>
    held(state) ? `${authorization(state)} ${held(state)}` : null;
  if (renew) yield* renew();
  const sent = yield* select(shown);
  const used = yield* select(held);
  const response = yield* attempt();
  if (used && replace && isRefused?.(response)) {
    // Another call may have brought the next one by now.
    if (used === (yield* select(held))) yield* replace();
    return yield* withToken({ ...token, ensureValid: undefined, refresh: undefined }, attempt);
  }
  // Who has no token is not signed out for it: he may be signed in another way. A late refusal says
  // nothing of who has signed in anew since.
  const isHeld = sent !== null && sent === (yield* select(shown));
  if (!isHeld || !isRefused?.(response)) return response;
  yield* put(endSignIn(ends, refusalText && (yield* select(refusalText))));
  // What was asked for him ends with him here: he hears once why he has to leave.
  yield* call(() => Promise.resolve());
  return response;
}

const REPEATS = 5;

/**
 * Services that could not be reached by any try of a call. While they are down, every phone asks them again and again:
 * so they are tried once a call until they say anything. After a change of the network they get all tries. Those that
 * hang get theirs, too: each takes its time, and the first that is answered brings what the reader waits for.
 */
const outOfReach = new Set<string>();
onNetworkChange(() => outOfReach.clear());

/** Repeats a failed call at once, as long as `isWanted` says so. */
export function* repeated(
  service: string,
  attempt: Attempt,
  isWanted: (failed: ApiResponse) => boolean,
): SagaGenerator<ApiResponse> {
  let misses = 0;
  function* ask(): SagaGenerator<ApiResponse> {
    const response = yield* attempt();
    const { problem } = response;
    misses = problem === 'NETWORK_ERROR' ? misses + 1 : 0;
    if (misses > REPEATS) outOfReach.add(service);
    if (misses === 0 && problem !== 'NOT_SENT') outOfReach.delete(service);
    return response;
  }
  let response = yield* ask();
  const isOver = () =>
    response.ok ||
    response.problem === 'NOT_SENT' ||
    !isWanted(response) ||
    outOfReach.has(service);
  for (let repeats = 0; !isOver() && repeats < REPEATS; repeats++) {
    response = { ...(yield* ask()), isRetry: true };
  }
  return response;
}
