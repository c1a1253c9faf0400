import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** Does nothing on phones, where `scrollTo` also works on a covered screen. */
export const useRestoreScroll = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _restore: () => void,
) => {};
