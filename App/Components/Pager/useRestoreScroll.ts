import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** Calls `restore` when a covered screen becomes visible. Only for browsers, which can't scroll a covered screen. */
export const useRestoreScroll = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _restore: () => void,
) => {};
