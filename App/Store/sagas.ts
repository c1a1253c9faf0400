import type { Task } from 'redux-saga';
import * as effects from 'redux-saga/effects';
import { logError } from '@/Platform/log';
import type { Action } from './action';
import type { SagaGenerator } from './effects';
import { type LogoutKind, logoutActions } from './logoutActions';

/**
 * A saga is declared together with the action that starts it:
 *
 *   export const hotTagsSagas = [takeLatest(HotTagsActions.getHotTagsRequest, getHotTags)];
 *
 * If a saga throws, the error is logged, and the next action starts the saga again.
 */
export type Saga = SingleSaga | SagaSequence;

interface SingleSaga extends Cancellable {
  type: string;
  // Declare the functions as methods, not as properties. Otherwise they would have to accept every type of action.
  /** Returns a key for the action. A new action cancels the running saga of an earlier action with the same key. */
  getKey?(action: Action): unknown;
  run(action: Action, queued: readonly Action[]): SagaGenerator<unknown>;
  /** Returns an action to dispatch if the saga throws. */
  onError?(error: unknown, action: Action): Action;
}

interface SagaSequence extends Cancellable {
  sequence: readonly SingleSaga[];
  /** Returns the key of the queue for this action. Without `getKey`, all actions share one queue. */
  getKey?(action: Action): unknown;
}

type Cancellable = { cancelOn?: readonly { readonly type: string }[] };

type Trigger<A extends Action> = { (...args: never[]): A; readonly type: string };
/** `queued` contains the actions that `runInSequence` handles after `action`. For other sagas, `queued` is empty. */
type Run<A extends Action> = (action: A, queued: readonly Action[]) => SagaGenerator<unknown>;
type OnError<A extends Action> = (error: unknown, action: A) => Action;

/** Runs the saga for each `trigger` action. Several runs can be active at the same time. */
export const takeEvery = <A extends Action>(
  trigger: Trigger<A>,
  run: Run<A>,
  onError?: OnError<A>,
): SingleSaga => ({ type: trigger.type, run, onError });

/** Runs the saga for each `trigger` action. A new run cancels the previous run. */
export const takeLatest = <A extends Action>(
  trigger: Trigger<A>,
  run: Run<A>,
  onError?: OnError<A>,
): SingleSaga => ({ type: trigger.type, getKey: () => 'only', run, onError });

/** Like `takeLatest`, but only cancels the run with the same key, for example for the same list or article. */
export const takeLatestBy = <A extends Action>(
  trigger: Trigger<A>,
  getKey: (action: A) => unknown,
  run: Run<A>,
  onError?: OnError<A>,
): SingleSaga => ({ type: trigger.type, getKey, run, onError });

/** Queues the actions of all these sagas and handles them one at a time. */
export const runInSequence = (...sequence: SingleSaga[]): Saga => ({ sequence });

/** Like `runInSequence`, with one queue per key. */
export const runInSequenceBy = <A extends Action>(
  getKey: (action: A) => unknown,
  ...sequence: SingleSaga[]
): Saga => ({ sequence, getKey });

/**
 * Cancels running and queued sagas on logout:
 *
 *   export const pointSagas = cancelOn('memberLogout', takeLatest(…), takeLatest(…));
 *
 * - Use it for sagas that fetch or change a user's data. Otherwise their results could reach the next user.
 * - Don't use it for sign-in, account merge and sign-out, because these sagas dispatch logout actions themselves.
 */
export const cancelOn = (logout: LogoutKind, ...sagas: Saga[]): Saga[] =>
  sagas.map((saga) => ({ ...saga, cancelOn: logoutActions[logout] }));

/** Runs all sagas for the lifetime of the store. */
export function* rootSaga(sagas: readonly Saga[]) {
  yield effects.all(
    sagas.map((saga) =>
      'sequence' in saga
        ? effects.fork(runSagasWithActionQueue, saga)
        : effects.fork(runSagaForEachAction, saga),
    ),
  );
}

function* runSagasWithActionQueue({
  sequence,
  getKey,
  cancelOn = [],
}: SagaSequence): Generator<effects.Effect, void, never> {
  const queues = new Map<unknown, { queued: Action[]; running?: Task }>();
  const types = [...sequence, ...cancelOn].map(({ type }) => type);
  while (true) {
    const action: Action = yield effects.take(types);
    if (cancelOn.some(({ type }) => type === action.type)) {
      for (const { queued, running } of queues.values()) {
        queued.length = 0;
        if (running) yield effects.cancel(running);
      }
    } else {
      const key = getKey?.(action);
      const { queued, running } = queues.get(key) ?? { queued: [] };
      queued.push(action);
      queues.set(key, {
        queued,
        running: running?.isRunning()
          ? running
          : yield effects.spawn(runSagasForActions, sequence, queued),
      });
    }
  }
}

function* runSagasForActions(sagas: readonly SingleSaga[], queuedActions: Action[]): SagaGenerator {
  for (let action = queuedActions.shift(); action; action = queuedActions.shift()) {
    for (const saga of sagas) {
      if (saga.type === action.type) yield* runAndLogErrors(saga, action, queuedActions);
    }
  }
}

// Start each run with `spawn`, not `fork`. Otherwise an uncaught error in one run could end all sagas.
function* runSagaForEachAction(saga: SingleSaga): Generator<effects.Effect, void, never> {
  const { cancelOn = [] } = saga;
  const tasks = new Map<unknown, Task>();
  while (true) {
    const action: Action = yield effects.take([saga, ...cancelOn].map(({ type }) => type));
    for (const [key, task] of tasks) if (!task.isRunning()) tasks.delete(key);
    if (action.type !== saga.type) {
      yield effects.cancel([...tasks.values()]);
      continue;
    }
    // Without `getKey`, each run gets a unique key, so it doesn't cancel another run.
    const key = saga.getKey ? saga.getKey(action) : Symbol(saga.type);
    const previous = tasks.get(key);
    if (previous) yield effects.cancel(previous);
    tasks.set(key, yield effects.spawn(runAndLogErrors, saga, action));
  }
}

function* runAndLogErrors(
  saga: SingleSaga,
  action: Action,
  queuedActions: readonly Action[] = [],
): SagaGenerator {
  try {
    yield* saga.run(action, queuedActions);
  } catch (error) {
    logError(`saga for ${saga.type}`, error);
    if (saga.onError) yield effects.put(saga.onError(error, action));
  }
}
