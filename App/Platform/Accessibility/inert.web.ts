import { type RefObject, useSyncExternalStore } from 'react';
import { bringFocus, focused } from './focus.web';

const listeners = new Set<() => void>();
const setInert = (element: HTMLElement, inert: boolean) => {
  element.inert = inert;
  for (const tell of listeners) tell();
};

/** Neither taps nor the keyboard nor a screen reader get into the element, until the returned function is called. */
export function makeInert(element: HTMLElement): () => void {
  const before = focused();
  setInert(element, true);
  // A page in a frame would keep the keys.
  if (before instanceof HTMLIFrameElement && element.contains(before)) before.blur();
  return () => {
    setInert(element, false);
    // Whoever works with the keyboard goes on where he was.
    if (element.contains(before) && before instanceof HTMLElement) bringFocus(before);
  };
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Whether nothing lies over the element. */
export const useIsInReach = (ref: RefObject<HTMLElement | null>) =>
  useSyncExternalStore(subscribe, () => !ref.current?.closest('[inert]'));
