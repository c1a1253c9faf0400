import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import type { HostInstance, LayoutChangeEvent } from 'react-native';
import type { Size } from './zoom';

/** The size of a view, known before the reader first sees it. Its owner gives the view what comes back. */
export function useFrame() {
  const ref = useRef<HostInstance>(null);
  const [frame, setFrame] = useState<Size>();
  const set = useCallback(
    (width: number, height: number) =>
      setFrame((now) =>
        width === 0 || (now?.width === width && now.height === height) ? now : { width, height },
      ),
    [],
  );
  useLayoutEffect(() => {
    const { offsetWidth = 0, offsetHeight = 0 } = ref.current ?? {};
    set(offsetWidth, offsetHeight);
  }, [set]);
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    set(layout.width, layout.height);
  return { frame, view: { ref, onLayout } };
}
