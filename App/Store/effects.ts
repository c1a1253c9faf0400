import * as saga from 'redux-saga/effects';
import type { Action, ActionCreator } from './action';
import type { StoreState } from './state';

/**
 * The steps of a worker, typed. All are run with `yield*`:
 *
 *   const { bucketId } = yield* select((state) => state.app);
 *   const response = yield* vxNewsfeed.getHotTags();
 *   yield* put(HotTagsActions.getHotTagsSuccess(response.data));
 */
export type SagaGenerator<Result = void> = Generator<saga.Effect, Result, unknown>;

// The runtime hands back what the effect describes; its own types cannot say so. This file is the
// one place that does.

export function* select<Result>(selector: (state: StoreState) => Result): SagaGenerator<Result> {
  return (yield saga.select(selector)) as Result;
}

export function* put(action: Action): SagaGenerator {
  yield saga.put(action);
}

/** Calls a function or waits for its promise; steps of another worker are run with `yield*` alone. */
export function* call<Args extends unknown[], Result>(
  run: (...args: Args) => Result | Promise<Result>,
  ...args: Args
): SagaGenerator<Result> {
  return (yield saga.call(run, ...args)) as Result;
}

/** Waits for the next action that one of the creators makes. */
export function* take<Fields>(
  ...creators: readonly (ActionCreator<never[], Fields> | { readonly type: string })[]
): SagaGenerator<Fields & Action> {
  return (yield saga.take(creators.map((creator) => creator.type))) as Fields & Action;
}

export function* delay(milliseconds: number): SagaGenerator<true> {
  yield saga.delay(milliseconds);
  return true;
}

/** Runs the steps beside this worker; they end with it when it is cancelled. */
export function* fork(steps: () => SagaGenerator<unknown>): SagaGenerator {
  yield saga.fork(steps);
}

/** Ends this worker's run here; what it has in `finally` still happens. */
export function* cancelSelf(): SagaGenerator<never> {
  yield saga.cancel();
  throw new Error('A run goes on after its end');
}

/** Runs all side by side until the first ends; only that one has a result. */
export function* race<Runners extends Record<string, SagaGenerator<unknown>>>(
  runners: Runners,
): SagaGenerator<FirstResult<Runners>> {
  return (yield saga.race(runners)) as FirstResult<Runners>;
}

type FirstResult<Runners> = {
  [Name in keyof Runners]?: Runners[Name] extends SagaGenerator<infer Result> ? Result : never;
};
