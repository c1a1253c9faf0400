import { useEffect, useEffectEvent } from 'react';
import { enableMouseDrag } from './mouseDrag.web';
import type * as phone from './useMouseDrag';

/** Browsers scroll by touch and trackpad. This lets the user also drag the pages with the mouse. */
export const useMouseDrag: typeof phone.useMouseDrag = (scrollView, isEnabled, onHold) => {
  const reportHold = useEffectEvent((isHeld: boolean, x: number) => onHold?.(isHeld, x));
  useEffect(
    () =>
      isEnabled
        ? // In browsers, the ref of a view is its DOM element.
          enableMouseDrag(scrollView.current as unknown as HTMLElement, (isHeld, x) =>
            reportHold(isHeld, x),
          )
        : undefined,
    [scrollView, isEnabled],
  );
};

({ useMouseDrag }) satisfies typeof phone;
