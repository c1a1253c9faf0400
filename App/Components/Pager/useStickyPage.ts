import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

type StickyPage = { isSticky: boolean; stickPage: () => void; releasePage: () => void };

/**
 * Keeps the selected page in place after `goTo` has jumped to it without an animation. In browsers, the momentum of the
 * last swipe would otherwise continue and scroll to another page. On phones, the jump stops the momentum, so this hook
 * does nothing.
 */
export const useStickyPage = (
  _scrollView: RefObject<ScrollViewInstance | null>,
  _selected: number,
  _restore: () => void,
): StickyPage => none;

const none: StickyPage = { isSticky: false, stickPage() {}, releasePage() {} };
