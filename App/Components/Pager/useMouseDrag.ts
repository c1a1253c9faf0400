import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** In browsers, lets the user drag the pages with the mouse. Does nothing on phones, where this works by default. */
export const useMouseDrag = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _isEnabled: boolean,
  /** Called with the scroll offset when the mouse grabs or releases the pages. */
  _onGrabChange?: (isGrabbed: boolean, scrollLeft: number) => void,
) => {};
