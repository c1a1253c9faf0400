import { checkIOSMinVersion, isIphoneDevice } from '@/Platform/device';
import { os } from '@/Platform/os';

/** How many rows a list keeps drawn, and how fast it draws them. */
export const defaultListProps = {
  windowSize: os === 'ios' ? 21 : 11,
  // Android's default; there it can end the app while a list scrolls.
  removeClippedSubviews: false,
  // From these versions on, a tap on any button in the header would count as one on the clock.
  scrollsToTop: !checkIOSMinVersion(isIphoneDevice ? '27.0' : '26.0'),
};

/** For lists through which readers rush. */
export const fastScrollListProps = {};
