import * as saga from 'redux-saga/effects';
import type { Action, ActionCreator } from './action';
import type { StoreState } from './state';

/**
 * Typed redux-saga effects. Call them with `yield*`:
 *
 *   const { bucketId } = yield* select((state) => state.app);
 *   const response = yield* vxNewsfeed.getHotTags();
 *   yield* put(HotTagsActions.getHotTagsSuccess(response.data));
 */
export type SagaGenerator<Result = void> = Generator<saga.Effect, Result, unknown>;

// redux-saga types the result of `yield` as `unknown`, so the casts in this file add the types.

export function* select<Result>(selector: (state: StoreState) => Result): SagaGenerator<Result> {
  return (yield saga.select(selector)) as Result;
}

export function* put(action: Action): SagaGenerator {
  yield saga.put(action);
}

/** Calls a function and waits for its promise. Call another saga with `yield*` instead. */
export function* call<Args extends unknown[], Result>(
  run: (...args: Args) => Result | Promise<Result>,
  ...args: Args
): SagaGenerator<Result> {
  return (yield saga.call(run, ...args)) as Result;
}

/** Waits for the next action of one of these types. */
export function* take<Fields>(
  ...creators: readonly (ActionCreator<never[], Fields> | { readonly type: string })[]
): SagaGenerator<Fields & Action> {
  return (yield saga.take(creators.map((creator) => creator.type))) as Fields & Action;
}

export function* delay(milliseconds: number): SagaGenerator<true> {
  yield saga.delay(milliseconds);
  return true;
}

/** Starts a saga without waiting for it. If the calling saga is canceled, this saga is canceled too. */
export function* fork(child: () => SagaGenerator<unknown>): SagaGenerator {
  yield saga.fork(child);
}

/** Cancels the running saga. Its `finally` blocks still run. */
export function* cancelCurrentSaga(): SagaGenerator<never> {
  yield saga.cancel();
  throw new Error('A cancelled saga has continued');
}

/** Runs sagas in parallel until the first one finishes, and cancels the others. Only the winner has a result. */
export function* race<Sagas extends Record<string, SagaGenerator<unknown>>>(
  sagas: Sagas,
): SagaGenerator<FirstResult<Sagas>> {
  return (yield saga.race(sagas)) as FirstResult<Sagas>;
}

type FirstResult<Sagas> = {
  [Name in keyof Sagas]?: Sagas[Name] extends SagaGenerator<infer Result> ? Result : never;
};
