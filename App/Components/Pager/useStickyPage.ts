import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

type StickyPage = { isSticky: boolean; stickPage: () => void; releasePage: () => void };

/**
 * Keeps the selected page visible after the pager has scrolled to it without an animation. Only browsers need this,
 * because they continue the momentum of the last swipe. On phones, the momentum stops, so this hook does nothing.
 */
export const useStickyPage = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _selected: number,
  _restore: () => void,
): StickyPage => none;

const none: StickyPage = { isSticky: false, stickPage() {}, releasePage() {} };
