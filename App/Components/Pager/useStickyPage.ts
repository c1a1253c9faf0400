import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

type StickyPage = { isSticky: boolean; stickPage: () => void; releasePage: () => void };

/**
 * In browsers, keeps the selected page visible after a jump, until the momentum of the last swipe ends. Does nothing on
 * phones, where a jump stops the momentum.
 */
export const useStickyPage = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _selected: number,
  _restore: () => void,
): StickyPage => none;

const none: StickyPage = { isSticky: false, stickPage() {}, releasePage() {} };
