/** Neither taps nor the keyboard nor a screen reader get into the element, until the returned function is called. */
export function putOutOfReach(element: HTMLElement): () => void {
  const { activeElement } = document;
  element.inert = true;
  return () => {
    element.inert = false;
    // Whoever works with the keyboard goes on where he was.
    if (element.contains(activeElement) && activeElement instanceof HTMLElement)
      activeElement.focus({ preventScroll: true });
  };
}
