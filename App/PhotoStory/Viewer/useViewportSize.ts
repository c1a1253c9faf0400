/*
 * Holds the measured size of one view in state, fed by a layout effect on mount and by later
 * layout events. Both go through one function that drops repeated sizes.
 */
import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import type { HostInstance, LayoutChangeEvent } from 'react-native';
import type { Size } from './zoom';

/** Returns the size of a view, measured before the first paint. Pass `viewportProps` to the view. */
export function useViewportSize() {
  const ref = useRef<HostInstance>(null);
  const [viewport, setViewport] = useState<Size>();
  // Returning `current` for a zero width or an unchanged size keeps the same object, so React has
  // nothing new to render.
  const update = useCallback(
    (width: number, height: number) =>
      setViewport((current) =>
        width === 0 || (current?.width === width && current.height === height)
          ? current
          : { width, height },
      ),
    [],
  );
  useLayoutEffect(() => {
    const { offsetWidth = 0, offsetHeight = 0 } = ref.current ?? {};
    update(offsetWidth, offsetHeight);
  }, [update]);
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    update(layout.width, layout.height);
  return { viewport, viewportProps: { ref, onLayout } };
}
