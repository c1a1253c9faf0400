import type * as phone from './inWindow';

const TOLERANCE = 1;

/** The page's body is the phone, and may stand anywhere in the browser's window. */
export const measureInWindow: typeof phone.measureInWindow = (
  view,
  tell,
  mayBeginOutside = false,
) => {
  // Here a view is its element.
  const inner = (view as unknown as HTMLElement).getBoundingClientRect();
  const outer = document.body.getBoundingClientRect();
  tell(
    inner.width > 0 &&
      inner.height > 0 &&
      (mayBeginOutside ? inner.right > outer.left : inner.left >= outer.left - TOLERANCE) &&
      inner.top >= outer.top - TOLERANCE &&
      inner.right <= outer.right + TOLERANCE &&
      inner.bottom <= outer.bottom + TOLERANCE,
  );
};

({ measureInWindow }) satisfies typeof phone;
