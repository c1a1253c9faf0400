import { useSyncExternalStore } from 'react';

/** The open overlays, newest last. */
let overlays: readonly object[] = [];
const listeners = new Set<() => void>();

function setOverlays(newOverlays: readonly object[]) {
  overlays = newOverlays;
  for (const listener of listeners) listener();
}

/** Adds an overlay on top of the others. Returns a function that removes it. */
export function pushOverlay(overlay: object) {
  setOverlays([...overlays, overlay]);
  return () => setOverlays(overlays.filter((other) => other !== overlay));
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export const hasOpenOverlay = () => overlays.length > 0;

export const useIsTopOverlay = (overlay: object) =>
  useSyncExternalStore(subscribe, () => overlays.at(-1) === overlay);

/** Returns whether another overlay covers `overlay`. Without an argument, returns whether any overlay is open. */
export const useIsCoveredByOverlay = (overlay?: object) =>
  useSyncExternalStore(subscribe, () => {
    const above = overlay ? overlays.indexOf(overlay) + 1 : 0;
    return overlays.length > above;
  });
