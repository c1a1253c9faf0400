import { useSyncExternalStore } from 'react';

/** What lies over the screens now, the newest last. */
let covers: readonly object[] = [];
const listeners = new Set<() => void>();

function change(now: readonly object[]) {
  covers = now;
  for (const tell of listeners) tell();
}

/** Lays something over the screens and all other covers; gives what takes it away. */
export function lay(cover: object) {
  change([...covers, cover]);
  return () => change(covers.filter((one) => one !== cover));
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Whether anything lies over the screens. */
export const isCovered = () => covers.length > 0;

/** Whether this cover lies over everything. */
export const useIsOnTop = (cover: object) =>
  useSyncExternalStore(subscribe, () => covers.at(-1) === cover);

/** Whether anything lies over this cover; without one, over the screens. */
export const useIsCovered = (cover?: object) =>
  useSyncExternalStore(subscribe, () => {
    const above = cover ? covers.indexOf(cover) + 1 : 0;
    return covers.length > above;
  });
