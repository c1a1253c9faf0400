import { useEffect, useEffectEvent } from 'react';
import { onDraw } from './mouseDrawing.web';
import type * as phone from './useMouse';

/** Browsers know fingers and trackpads. A mouse draws the pages as a finger does. */
export const useMouse: typeof phone.useMouse = (scroller, isOn, onHold) => {
  const hold = useEffectEvent((isHeld: boolean, x: number) => onHold?.(isHeld, x));
  useEffect(
    () =>
      isOn
        ? // Here a view is its element.
          onDraw(scroller.current as unknown as HTMLElement, (isHeld, x) => hold(isHeld, x))
        : undefined,
    [scroller, isOn],
  );
};

({ useMouse }) satisfies typeof phone;
