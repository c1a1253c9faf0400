import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

type StickyPage = { isSticky: boolean; stickPage: () => void; releasePage: () => void };

/** Only for browsers. On phones, scrolling without an animation ends the current swipe. */
export const useStickyPage = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _selected: number,
  _restore: () => void,
): StickyPage => none;

const none: StickyPage = { isSticky: false, stickPage() {}, releasePage() {} };
