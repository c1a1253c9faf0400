import { onNetworkChange } from '@/Platform/network';
import { call, put, type Steps, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import type { ReaderToken } from './client';
import { type ApiResponse, isCutOff } from './http';
import { memberSlots } from './memberSlots';
import { NetworkStateActions } from './NetworkStateRedux';

/** One way to the server and back. A call puts around it what it needs of these. */
type Attempt = () => Steps<ApiResponse>;

/** Waits, however long, until the device is online. */
export function* whenOnline(attempt: Attempt): Steps<ApiResponse> {
  let isConnected = yield* select((state) => state.networkState.isConnected);
  while (!isConnected) ({ isConnected } = yield* take(NetworkStateActions.updateIsConnected));
  return yield* attempt();
}

/**
 * Ends the sign-in when the answer says that the server refused its token. Where another can be had, the call is
 * repeated first: what was refused was not done.
 */
export function* withToken(token: ReaderToken, attempt: Attempt): Steps<ApiResponse> {
  const { of, held, renew, isRefused, replace, ends = of, refusalText } = token;
  const { authorization, refused } = memberSlots.get();
  const shown = (state: StoreState) =>
    held(state) ? `${authorization(state)} ${held(state)}` : null;
  if (renew) yield* renew();
  const sent = yield* select(shown);
  const used = yield* select(held);
  const response = yield* attempt();
  if (used && replace && isRefused?.(response)) {
    // Another call may have brought the next one by now.
    if (used === (yield* select(held))) yield* replace();
    return yield* withToken({ ...token, replace: undefined }, attempt);
  }
  // Who has no token is not signed out for it: he may be signed in another way. A late refusal says
  // nothing of who has signed in anew since.
  const isHeld = sent !== null && sent === (yield* select(shown));
  if (!isHeld || !isRefused?.(response)) return response;
  yield* put(refused(ends, refusalText && (yield* select(refusalText))));
  // What was asked for him ends with him here: he hears once why he has to leave.
  yield* call(() => Promise.resolve());
  return response;
}

const REPEATS = 5;

/**
 * Services that have left a call without an answer to the last. While they are down, every phone asks them again and
 * again: so they are tried once a call until they say anything. After a change of the network they get all tries.
 */
const silent = new Set<string>();
onNetworkChange(() => silent.clear());

/** Repeats a failed call at once, as long as `isWanted` says so. */
export function* repeated(
  service: string,
  attempt: Attempt,
  isWanted: (failed: ApiResponse) => boolean,
): Steps<ApiResponse> {
  function* ask(): Steps<ApiResponse> {
    const response = yield* attempt();
    if (response.status !== null) silent.delete(service);
    return response;
  }
  let response = yield* ask();
  let repeats = 0;
  const isOver = () => response.ok || response.problem === 'NOT_SENT' || !isWanted(response);
  while (!isOver() && !silent.has(service) && repeats < REPEATS) {
    response = { ...(yield* ask()), isRepeated: true };
    repeats++;
  }
  if (repeats === REPEATS && isCutOff(response.problem)) silent.add(service);
  return response;
}
