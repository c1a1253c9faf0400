/** The element that `focusAfterNextFrame` is about to focus. */
let nextFocused: HTMLElement | undefined;

/** The focused element, or the one that is about to get the focus. */
export const getFocusedElement = () => nextFocused ?? document.activeElement;

const hasNoFocusedControl = ({ activeElement }: Document) =>
  activeElement === document.body || !activeElement || activeElement.closest('[inert]') !== null;

/** Focuses the element after the next frame, as focusing at once would force a synchronous layout. */
export function focusAfterNextFrame(element: HTMLElement) {
  nextFocused = element;
  const focus = () => {
    if (nextFocused !== element) return;
    nextFocused = undefined;
    // Skip read-only fields: they would get the focus but accept no input.
    const isReadOnly = Reflect.get(element, 'readOnly') === true;
    if (hasNoFocusedControl(document) && !isReadOnly) element.focus({ preventScroll: true });
  };
  requestAnimationFrame(() => setTimeout(focus));
}
