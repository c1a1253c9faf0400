/** Gets the focus in a moment. */
let next: HTMLElement | undefined;

/** Where the reader is who works with the keyboard. */
export const focused = () => next ?? document.activeElement;

const isFree = ({ activeElement }: Document) =>
  activeElement === document.body || !activeElement || activeElement.closest('[inert]') !== null;

/**
 * Brings the focus to an element, unless something else within reach has it. The browser has drawn by then:
 * asked sooner, it would have to lay out everything at once.
 */
export function bringFocus(element: HTMLElement) {
  next = element;
  const focus = () => {
    if (next !== element) return;
    next = undefined;
    // A field at rest would have the focus and take no letter.
    const isAtRest = Reflect.get(element, 'readOnly') === true;
    if (isFree(document) && !isAtRest) element.focus({ preventScroll: true });
  };
  requestAnimationFrame(() => setTimeout(focus));
}
