import { checkIOSMinVersion, isIphoneDevice } from '@/Platform/device';
import { os } from '@/Platform/os';

/** Default props of `List`. */
export const defaultListProps = {
  windowSize: os === 'ios' ? 21 : 11,
  // Android's default is true, which can crash the app during scrolling.
  removeClippedSubviews: false,
  // Disabled on newer iOS versions, which also scroll to the top when the user taps a header button.
  scrollsToTop: !checkIOSMinVersion(isIphoneDevice ? '27.0' : '26.0'),
};

/** Additional props for lists that users scroll quickly. Only browsers need them. */
export const fastScrollListProps = {};
