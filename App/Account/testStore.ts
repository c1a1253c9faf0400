/*
 * Starts a store for tests with the account and backend features, and records the actions sent
 * through it. `start` returns once the stored state is restored; tests then use `run` or `until`
 * to let the workers proceed.
 */
import { backend } from '@/Backend/feature';
import { UIApp } from '@/Components/Loading/UIAppRedux';
import { Toastr } from '@/Components/Toasts/ToastrRedux';
import { Navigation } from '@/Navigation/NavigationRedux';
import type { Action } from '@/Store/action';
import { createAppStore } from '@/Store/createAppStore';
import { Startup } from '@/Store/StartupRedux';
import type { Worker } from '@/Store/worker';
import { account } from './feature';

/**
 * Lets promise callbacks that are already due run first.
 */
const settle = () => new Promise<void>((resolve) => setImmediate(() => resolve()));

/** Starts the app with what earlier runs have stored. */
export async function start(...workers: Worker[]) {
  const actions: Action[] = [];
  const { dispatch, getState } = createAppStore({
    slices: [
      Startup,
      Toastr,
      Navigation,
      UIApp,
      ...(account.slices ?? []),
      ...(backend.slices ?? []),
    ],
    workers: [...(account.workers ?? []), ...(backend.workers ?? []), ...workers],
    middlewares: [
      () => (next) => (action) => {
        // Only actions go through the store.
        actions.push(action as Action);
        // Recorded before it is passed on, so the list keeps the order of dispatch.
        return next(action);
      },
    ],
  });
  while (!getState().startup.get('persistHydrated')) await settle();
  const run = async (action: Action) => {
    dispatch(action);
    // Twenty turns are a fixed limit; slower work needs `until`.
    for (let turn = 0; turn < 20; turn++) await settle();
  };
  /** Waits until such an action has been. */
  const until = async ({ type }: { type: string }) => {
    // Also satisfied by an earlier action of this type.
    while (!actions.some((action) => action.type === type)) await settle();
  };
  return { run, until, actions, getState };
}

/**
 * Only the middle part carries data; the signature is a dummy.
 */
export const token = (claims: object) => `header.${btoa(JSON.stringify(claims))}.signature`;
/**
 * In seconds, computed once on import.
 */
export const inOneHour = Math.floor(Date.now() / 1000) + 3600;
