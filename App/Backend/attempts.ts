import { call, put, type Steps, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import type { ReaderToken } from './client';
import type { ApiResponse } from './http';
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

/** Ends the sign-in when the answer says that the server refused its token. The call is not repeated for it. */
export function* withToken(
  { of, held, renew, isRefused, ends = of, refusalText }: ReaderToken,
  attempt: Attempt,
): Steps<ApiResponse> {
  const { authorization, refused } = memberSlots.get();
  const shown = (state: StoreState) =>
    held(state) ? `${authorization(state)} ${held(state)}` : null;
  if (renew) yield* renew();
  const sent = yield* select(shown);
  const response = yield* attempt();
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

/** Repeats a failed call at once, as long as `isWanted` says so. */
export function* repeated(
  attempt: Attempt,
  isWanted: (failed: ApiResponse) => boolean,
): Steps<ApiResponse> {
  let response = yield* attempt();
  const isOver = () => response.ok || response.problem === 'NOT_SENT' || !isWanted(response);
  for (let repeats = 0; !isOver() && repeats < REPEATS; repeats++) {
    response = { ...(yield* attempt()), isRepeated: true };
  }
  return response;
}
