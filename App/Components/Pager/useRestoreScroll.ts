import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** Does nothing on phones, where a covered screen can be scrolled. */
export const useRestoreScroll = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _restore: () => void,
) => {};
