import { setImmediate as nextTurn } from 'node:timers/promises';
import type { SagaMonitor } from 'redux-saga';
import { type CallEffect, delay } from 'redux-saga/effects';
import type { Action } from './action';
import { createAppStore } from './createAppStore';
import { waitForPendingWrites } from './persistence';
import { Startup, StartupActions } from './StartupRedux';
import type { Saga } from './sagas';
import type { Slice } from './slice';

/** Actions to dispatch. `null` is skipped. */
type Actions = readonly (Action | null)[];

/** The parts of a `Feature` that the store needs. */
type StoreFeature = { slices?: readonly Slice[]; sagas?: readonly Saga[] };

/** Returns the slices of these features without their sagas. */
export const pickSlices = (...features: StoreFeature[]): StoreFeature => ({
  slices: features.flatMap(({ slices = [] }) => slices),
});

/**
 * Starts the app in a test with only these features, and restores the state that earlier calls have stored:
 *
 *   const { run, getState } = await startApp(search, pickSlices(backend), { sagas: [saga] });
 *   await run(HotTagsActions.getHotTagsRequest());
 *   expect(getState().hotTags.tags).toEqual(…);
 *
 * Pass the result to a `Provider` as its store.
 */
export async function startApp(...features: StoreFeature[]) {
  const actions: Action[] = [];
  const { running, monitor } = createSagaCallMonitor();
  const store = createAppStore({
    slices: [Startup, ...features.flatMap(({ slices = [] }) => slices)],
    sagas: features.flatMap(({ sagas = [] }) => sagas),
    middlewares: [
      () => (next) => (action) => {
        // The cast is safe: Redux types `action` as `unknown`, but the app only dispatches actions.
        actions.push(action as Action);
        return next(action);
      },
    ],
    monitor,
  });
  /** Dispatches the actions without waiting for pending requests, for tests that delay a response. */
  const dispatchAndFlush = async (...dispatched: Actions) => {
    for (const action of dispatched) if (action) store.dispatch(action);
    // Wait one turn of the event loop: mocked requests respond within this time.
    await nextTurn();
    await waitForPendingWrites();
  };
  /** Dispatches the actions and waits until all sagas are idle. A saga that waits for an action or a delay is idle. */
  const run = async (...dispatched: Actions) => {
    await dispatchAndFlush(...dispatched);
    while (running.size > 0) {
      await Promise.all([...running.values()].map(({ promise }) => promise));
      await dispatchAndFlush();
    }
  };
  /** Waits until an action of this type has been dispatched. */
  const waitForAction = ({ type }: { type: string }) =>
    new Promise<void>((resolve) => {
      const check = () => actions.some((action) => action.type === type) && resolve();
      store.subscribe(check);
      check();
    });
  await waitForAction(StartupActions.startup);
  return { ...store, actions, run, dispatchAndFlush, waitForAction };
}

/** Creates a saga monitor that collects the unfinished `call` effects of all sagas in `running`. */
function createSagaCallMonitor() {
  const running = new Map<number, PromiseWithResolvers<void>>();
  const end = (effectId: number) => {
    running.get(effectId)?.resolve();
    running.delete(effectId);
  };
  const delayFunction = delay(0).payload.fn;
  const monitor: SagaMonitor = {
    effectTriggered({ effectId, effect }: { effectId: number; effect?: Partial<CallEffect> }) {
      if (effect?.type !== 'CALL' || effect.payload?.fn === delayFunction) return;
      running.set(effectId, Promise.withResolvers());
    },
    effectResolved: end,
    effectRejected: end,
    effectCancelled: end,
  };
  return { running, monitor };
}
