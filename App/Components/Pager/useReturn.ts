import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** For browsers: what a phone scrolls under another screen stands there when the reader comes back. */
export const useReturn = (
  _scroller: RefObject<ScrollViewInstance | null>,
  _place: () => void,
) => {};
