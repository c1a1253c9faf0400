import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** Only for browsers. Phones can scroll a covered screen. */
export const useRestoreScroll = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _restore: () => void,
) => {};
