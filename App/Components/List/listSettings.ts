import { os } from '@/Platform/os';

/** How many rows a list keeps drawn, and how fast it draws them. */
export const listSettings = {
  windowSize: os === 'ios' ? 21 : 11,
  // Android's default; there it can end the app while a list scrolls.
  removeClippedSubviews: false,
};

/** For lists through which readers rush. */
export const rushSettings = {};
