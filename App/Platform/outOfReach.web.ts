import { bringFocus, focused } from './focus.web';

/** Neither taps nor the keyboard nor a screen reader get into the element, until the returned function is called. */
export function putOutOfReach(element: HTMLElement): () => void {
  const before = focused();
  element.inert = true;
  return () => {
    element.inert = false;
    // Whoever works with the keyboard goes on where he was.
    if (element.contains(before) && before instanceof HTMLElement) bringFocus(before);
  };
}
