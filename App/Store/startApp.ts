import { setImmediate as turn } from 'node:timers/promises';
import type { SagaMonitor } from 'redux-saga';
import { type CallEffect, delay } from 'redux-saga/effects';
import type { Action } from './action';
import { createAppStore } from './createAppStore';
import { waitForPendingWrites } from './persistence';
import { Startup, StartupActions } from './StartupRedux';
import type { Saga } from './sagas';
import type { Slice } from './slice';

/** Where there is nothing to ask, `null` asks nothing. */
type Asked = readonly (Action | null)[];

/** Of a feature, what makes the app run. */
type Part = { slices?: readonly Slice[]; sagas?: readonly Saga[] };

/** The features' state without their workers. */
export const withSlicesOnly = (...parts: Part[]): Part => ({
  slices: parts.flatMap(({ slices = [] }) => slices),
});

/**
 * Starts the app in a test, of these features alone and with what earlier runs have stored:
 *
 *   const { run, getState } = await startApp(search, stateOf(backend), { workers: [another] });
 *   await run(HotTagsActions.getHotTagsRequest());
 *   expect(getState().hotTags.tags).toEqual(…);
 *
 * It is a store too, for a `Provider`.
 */
export async function startApp(...parts: Part[]) {
  const actions: Action[] = [];
  const { running, monitor } = watchCalls();
  const store = createAppStore({
    slices: [Startup, ...parts.flatMap(({ slices = [] }) => slices)],
    sagas: parts.flatMap(({ sagas = [] }) => sagas),
    middlewares: [
      () => (next) => (action) => {
        // Only actions go through the store.
        actions.push(action as Action);
        return next(action);
      },
    ],
    monitor,
  });
  /** For a call whose answer the test holds back: waits for all else alone. */
  const begin = async (...asked: Asked) => {
    for (const action of asked) if (action) store.dispatch(action);
    // What a test plays answers within a turn.
    await turn();
    await waitForPendingWrites();
  };
  /** Waits until no worker runs any more: each waits for an action, or for time to pass. */
  const run = async (...asked: Asked) => {
    await begin(...asked);
    while (running.size > 0) {
      await Promise.all([...running.values()].map(({ promise }) => promise));
      await begin();
    }
  };
  /** For what comes only after a while. */
  const waitForAction = ({ type }: { type: string }) =>
    new Promise<void>((resolve) => {
      const look = () => actions.some((action) => action.type === type) && resolve();
      store.subscribe(look);
      look();
    });
  await waitForAction(StartupActions.startup);
  return { ...store, actions, run, begin, waitForAction };
}

/** The calls of workers that have not ended yet. */
function watchCalls() {
  const running = new Map<number, PromiseWithResolvers<void>>();
  const end = (effectId: number) => {
    running.get(effectId)?.resolve();
    running.delete(effectId);
  };
  const pause = delay(0).payload.fn;
  const monitor: SagaMonitor = {
    effectTriggered({ effectId, effect }: { effectId: number; effect?: Partial<CallEffect> }) {
      if (effect?.type !== 'CALL' || effect.payload?.fn === pause) return;
      running.set(effectId, Promise.withResolvers());
    },
    effectResolved: end,
    effectRejected: end,
    effectCancelled: end,
  };
  return { running, monitor };
}
