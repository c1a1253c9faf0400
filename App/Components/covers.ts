import { useSyncExternalStore } from 'react';

/** What lies over the screens now, the newest last. */
let covers: readonly string[] = [];
const listeners = new Set<() => void>();

function change(now: readonly string[]) {
  covers = now;
  for (const tell of listeners) tell();
}

/** Lays a cover over the screens and all other covers; gives what takes it away. */
export function lay(id: string) {
  change([...covers, id]);
  return () => change(covers.filter((one) => one !== id));
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Whether anything lies over this cover; without an id, over the screens. */
export const useIsCovered = (id = '') =>
  useSyncExternalStore(subscribe, () => covers.indexOf(id) < covers.length - 1);
