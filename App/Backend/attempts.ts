import { call, put, type Steps, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import type { ReaderToken } from './client';
import type { ApiResponse } from './http';
import { memberSlots } from './memberSlots';
import { NetworkStateActions } from './NetworkStateRedux';

/** One backend call as a worker runs it. */
export type ApiFunction<Args extends unknown[], Data> = (...args: Args) => Steps<ApiResponse<Data>>;

type Wrapper = <Args extends unknown[], Data>(
  api: ApiFunction<Args, Data>,
) => ApiFunction<Args, Data>;

/** Waits, however long, until the device is online. */
export const callApiWhenNetworkAvailable = (): Wrapper => (api) =>
  function* (...args) {
    let isConnected = yield* select((state) => state.networkState.isConnected);
    while (!isConnected) ({ isConnected } = yield* take(NetworkStateActions.updateIsConnected));
    return yield* api(...args);
  };

/** Ends the sign-in when the answer says that the server refused its token. The call is not repeated for it. */
export const callApiWithRenewToken =
  ({ of, held, isRefused, ends = of, refusalText }: ReaderToken): Wrapper =>
  (api) =>
    function* (...args) {
      const { authorization, refused } = memberSlots.get();
      const shown = (state: StoreState) =>
        held(state) ? `${authorization(state)} ${held(state)}` : null;
      const sent = yield* select(shown);
      const response = yield* api(...args);
      // Who has no token is not signed out for it: he may be signed in another way. A late refusal says
      // nothing of who has signed in anew since.
      const isHeld = sent !== null && sent === (yield* select(shown));
      if (!isHeld || !isRefused?.(response)) return response;
      yield* put(refused(ends, refusalText && (yield* select(refusalText))));
      // What was asked for him ends with him here: he hears once why he has to leave.
      yield* call(() => Promise.resolve());
      return response;
    };

/** Repeats a failed call at once, at most `count` times, as long as `isWanted` says so. */
export const callApiWithRetry =
  (count = 5, isWanted = (_failed: ApiResponse) => true): Wrapper =>
  (api) =>
    function* (...args) {
      let response = yield* api(...args);
      const isOver = () => response.ok || response.problem === 'NOT_SENT' || !isWanted(response);
      for (let repeats = 0; !isOver() && repeats < count; repeats++) response = yield* api(...args);
      return response;
    };
