import type { Task } from 'redux-saga';
import * as saga from 'redux-saga/effects';
import { logError } from '@/Platform/log';
import type { Action } from './action';
import type { SagaGenerator } from './effects';
import { type LogoutKind, logoutActions } from './logoutActions';

/**
 * A worker is declared with the action that starts it:
 *
 *   export const hotTagsSagas = [latest(HotTagsActions.getHotTagsRequest, getHotTags)];
 *
 * An error that escapes a run is logged, ends that run in `failure` where there is one, and
 * touches nothing else.
 */
export type Saga = SingleSaga | SagaSequence;

interface SingleSaga extends OfReader {
  type: string;
  // Methods below, so that each may ask for the fields of its own action: it gets no other.
  /** Runs of the same lane replace each other; without a lane all run side by side. */
  lane?(action: Action): unknown;
  run(action: Action, waiting: readonly Action[]): SagaGenerator<unknown>;
  failure?(error: unknown, action: Action): Action;
}

/** Workers whose runs wait for one another, in the order of their actions. */
interface SagaSequence extends OfReader {
  turns: readonly SingleSaga[];
  /** Runs of the same lane wait for one another; without it all do. */
  lane?(action: Action): unknown;
}

type OfReader = { cancelOn?: readonly { readonly type: string }[] };

type Starts<A extends Action> = { (...args: never[]): A; readonly type: string };
/** Of those that run in turn, each sees the actions that wait behind it. */
type Run<A extends Action> = (action: A, waiting: readonly Action[]) => SagaGenerator<unknown>;
type Failure<A extends Action> = (error: unknown, action: A) => Action;

/** Each action starts its own run. */
export const takeEvery = <A extends Action>(
  starts: Starts<A>,
  run: Run<A>,
  failure?: Failure<A>,
): SingleSaga => ({ type: starts.type, run, failure });

/** A new action cancels the run of the one before: for actions that are always about the same thing. */
export const takeLatest = <A extends Action>(
  starts: Starts<A>,
  run: Run<A>,
  failure?: Failure<A>,
): SingleSaga => ({ type: starts.type, lane: () => 'only', run, failure });

/** A new action cancels only the run about the same thing (the same list, the same article). */
export const takeLatestBy = <A extends Action>(
  starts: Starts<A>,
  lane: (action: A) => unknown,
  run: Run<A>,
  failure?: Failure<A>,
): SingleSaga => ({ type: starts.type, lane, run, failure });

/** One run after another, whichever of the workers has it; none cancels another. */
export const runInSequence = (...turns: SingleSaga[]): Saga => ({ turns });

/** Only runs about the same thing wait for one another. */
export const runInSequenceBy = <A extends Action>(
  lane: (action: A) => unknown,
  ...turns: SingleSaga[]
): Saga => ({ turns, lane });

/**
 * For all that asks about the reader, or in his name. When he leaves, the runs under way end, and so do those
 * that wait: what they learn or do would reach whoever comes after him.
 *
 *   export const pointWorkers = cancelOn('memberLogout', latest(…), latest(…));
 *
 * What signs in, merges or signs out is not the reader's: it ends sessions in the midst of its run.
 */
export const cancelOn = (leaving: LogoutKind, ...sagas: Saga[]): Saga[] =>
  sagas.map((worker) => ({ ...worker, cancelOn: logoutActions[leaving] }));

/** Runs all workers for as long as the store lives. */
export function* rootSaga(sagas: readonly Saga[]) {
  yield saga.all(
    sagas.map((worker) =>
      'turns' in worker ? saga.fork(takeTurns, worker) : saga.fork(watch, worker),
    ),
  );
}

function* takeTurns({
  turns,
  lane,
  cancelOn = [],
}: SagaSequence): Generator<saga.Effect, void, never> {
  const lanes = new Map<unknown, { waiting: Action[]; running?: Task }>();
  const types = [...turns, ...cancelOn].map(({ type }) => type);
  while (true) {
    const action: Action = yield saga.take(types);
    if (cancelOn.some(({ type }) => type === action.type)) {
      for (const { waiting, running } of lanes.values()) {
        waiting.length = 0;
        if (running) yield saga.cancel(running);
      }
    } else {
      const name = lane?.(action);
      const { waiting, running } = lanes.get(name) ?? { waiting: [] };
      waiting.push(action);
      lanes.set(name, {
        waiting,
        running: running?.isRunning() ? running : yield saga.spawn(runAll, turns, waiting),
      });
    }
  }
}

function* runAll(turns: SagaSequence['turns'], waiting: Action[]): SagaGenerator {
  for (let action = waiting.shift(); action; action = waiting.shift()) {
    for (const worker of turns) {
      if (worker.type === action.type) yield* guarded(worker, action, waiting);
    }
  }
}

// Runs are spawned, not forked: what escapes from steps beside a run ends that run alone.
function* watch(worker: SingleSaga): Generator<saga.Effect, void, never> {
  const { cancelOn = [] } = worker;
  const lanes = new Map<unknown, Task>();
  while (true) {
    const action: Action = yield saga.take([worker, ...cancelOn].map(({ type }) => type));
    for (const [lane, task] of lanes) if (!task.isRunning()) lanes.delete(lane);
    if (action.type !== worker.type) {
      yield saga.cancel([...lanes.values()]);
      continue;
    }
    // Without a lane each run has one of its own.
    const lane = worker.lane ? worker.lane(action) : Symbol(worker.type);
    const previous = lanes.get(lane);
    if (previous) yield saga.cancel(previous);
    lanes.set(lane, yield saga.spawn(guarded, worker, action));
  }
}

function* guarded(
  worker: SingleSaga,
  action: Action,
  waiting: readonly Action[] = [],
): SagaGenerator {
  try {
    yield* worker.run(action, waiting);
  } catch (error) {
    logError(`worker of ${worker.type}`, error);
    if (worker.failure) yield saga.put(worker.failure(error, action));
  }
}
