import { checkIOSMinVersion, isIphoneDevice } from '@/Platform/device';
import { os } from '@/Platform/os';

/** Default props of `List`. */
export const defaultListProps = {
  windowSize: os === 'ios' ? 21 : 11,
  // Android's default is true, which can crash the app during scrolling.
  removeClippedSubviews: false,
  // Scrolls to the top after a tap on the status bar. Disabled from these iOS versions on, because they treat a
  // tap on any header button as a tap on the status bar.
  scrollsToTop: !checkIOSMinVersion(isIphoneDevice ? '27.0' : '26.0'),
};

/** Additional props for lists that users scroll quickly. Only browsers need them. */
export const fastScrollListProps = {};
