import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** For browsers: to phones a mouse is a finger. */
export const useMouse = (
  _scroller: RefObject<ScrollViewInstance | null>,
  _isOn: boolean,
  /** The mouse takes hold of the pages, which stand at this place, or lets them go. */
  _onHold?: (isHeld: boolean, x: number) => void,
) => {};
