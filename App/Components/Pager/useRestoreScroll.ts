import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

/**
 * In browsers, calls `restore` when a covered screen becomes visible again, because browsers can't scroll a covered
 * screen. Does nothing on phones, which can.
 */
export const useRestoreScroll = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _restore: () => void,
) => {};
