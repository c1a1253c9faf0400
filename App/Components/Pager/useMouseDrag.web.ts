import { useEffect, useEffectEvent } from 'react';
import { enableMouseDrag } from './mouseDrag.web';
import type * as phone from './useMouseDrag';

/** Lets the user drag the pages with the mouse. By default, browsers only support touch and trackpad. */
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
