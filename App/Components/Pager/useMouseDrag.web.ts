import { useEffect, useEffectEvent } from 'react';
import { enableMouseDrag } from './mouseDrag.web';
import type * as phone from './useMouseDrag';

/** Lets the user drag the pages with the mouse. By default, browsers only support touch and trackpad. */
export const useMouseDrag: typeof phone.useMouseDrag = (scrollView, isEnabled, onGrabChange) => {
  const reportGrabChange = useEffectEvent((isGrabbed: boolean, scrollLeft: number) =>
    onGrabChange?.(isGrabbed, scrollLeft),
  );
  useEffect(
    () =>
      isEnabled
        ? // In browsers, the ref of a view is its DOM element.
          enableMouseDrag(scrollView.current as unknown as HTMLElement, (isGrabbed, scrollLeft) =>
            reportGrabChange(isGrabbed, scrollLeft),
          )
        : undefined,
    [scrollView, isEnabled],
  );
};

({ useMouseDrag }) satisfies typeof phone;
