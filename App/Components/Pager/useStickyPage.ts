import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

type StickyPage = { isSticky: boolean; stickPage: () => void; releasePage: () => void };

/** Does nothing on phones, where a jump to another page ends the current swipe. */
export const useStickyPage = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _selected: number,
  _restore: () => void,
): StickyPage => none;

const none: StickyPage = { isSticky: false, stickPage() {}, releasePage() {} };
