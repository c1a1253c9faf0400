import { put, type Steps, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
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

/** Signs out when the answer says that the server refused the token. The call is not repeated for it. */
export const callApiWithRenewToken =
  (
    test: (response: ApiResponse) => boolean,
    token: (state: StoreState) => string | null | undefined,
  ): Wrapper =>
  (api) =>
    function* (...args) {
      const { authorization, signOut } = memberSlots.get();
      const held = (state: StoreState) =>
        token(state) ? `${authorization(state)} ${token(state)}` : null;
      const sent = yield* select(held);
      const response = yield* api(...args);
      // Who has no token is not signed out for it: he may be signed in another way. A late refusal says
      // nothing of who has signed in anew since.
      const isHeld = sent !== null && sent === (yield* select(held));
      if (isHeld && test(response)) yield* put(signOut());
      return response;
    };

/** Repeats a failed call at once, at most `count` times, as long as `isWanted` says so. */
export const callApiWithRetry =
  (count = 5, isWanted = (_failed: ApiResponse) => true): Wrapper =>
  (api) =>
    function* (...args) {
      let response = yield* api(...args);
      for (let repeats = 0; !response.ok && isWanted(response) && repeats < count; repeats++)
        response = yield* api(...args);
      return response;
    };
