import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

type StickyPage = { isSticky: boolean; stickPage: () => void; releasePage: () => void };

/** Only needed in browsers. On phones, a jump to another page also stops the momentum of the last swipe. */
export const useStickyPage = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _selected: number,
  _restore: () => void,
): StickyPage => none;

const none: StickyPage = { isSticky: false, stickPage() {}, releasePage() {} };
