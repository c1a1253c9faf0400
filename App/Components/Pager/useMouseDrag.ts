import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** Only needed in browsers. On phones, dragging with a mouse works like a touch. */
export const useMouseDrag = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _isEnabled: boolean,
  /** Called with the scroll offset when the mouse grabs or releases the pages. */
  _onGrabChange?: (isGrabbed: boolean, scrollLeft: number) => void,
) => {};
