import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** Only needed in browsers. Phones can also scroll a covered screen. */
export const useRestoreScroll = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _restore: () => void,
) => {};
