import { type RefObject, useSyncExternalStore } from 'react';
import { focusAfterNextFrame, getFocusedElement } from './focus.web';

const listeners = new Set<() => void>();
const setInert = (element: HTMLElement, inert: boolean) => {
  element.inert = inert;
  for (const listener of listeners) listener();
};

/** Disables the element for taps, the keyboard and screen readers. Returns a function that enables it again. */
export function makeInert(element: HTMLElement): () => void {
  const previousFocus = getFocusedElement();
  setInert(element, true);
  // Remove the focus from an iframe, which would otherwise keep receiving keyboard events.
  if (previousFocus instanceof HTMLIFrameElement && element.contains(previousFocus))
    previousFocus.blur();
  return () => {
    setInert(element, false);
    // Return the focus to the previously focused element, for keyboard users.
    if (element.contains(previousFocus) && previousFocus instanceof HTMLElement)
      focusAfterNextFrame(previousFocus);
  };
}

const subscribeToInertChanges = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** False while the element or one of its ancestors is inert, e.g. covered by a dialog or another screen. */
export const useIsInteractive = (ref: RefObject<HTMLElement | null>) =>
  useSyncExternalStore(subscribeToInertChanges, () => !ref.current?.closest('[inert]'));
