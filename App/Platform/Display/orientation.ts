/*
 * Locks or frees the rotation of the screen, and derives the orientation from the window's size.
 * Locking and unlocking run in the background: callers don't wait for them, and failures are only
 * logged.
 */
import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';
import { Dimensions, type ScaledSize } from 'react-native';
import { logError } from '../log';
import { os } from '../os';

export type Orientation = 'PORTRAIT' | 'LANDSCAPE';

export const lockPortrait = (): void =>
  void lockAsync(OrientationLock.PORTRAIT_UP).catch((error) => logError('locking portrait', error));

/** Lets the app rotate. No-op on Android, where full-screen videos rotate in a window of their own. */
export function unlockOrientation(): void {
  if (os === 'ios') unlockAsync().catch((error) => logError('unlocking the orientation', error));
}

/**
 * A square window counts as portrait.
 */
const toOrientation = ({ width, height }: { width: number; height: number }): Orientation =>
  width > height ? 'LANDSCAPE' : 'PORTRAIT';

export const getOrientation = () => toOrientation(Dimensions.get('window'));

/**
 * Window changes that keep the orientation are not reported: from 400 × 800 to 400 × 500, both are
 * portrait, so `listener` isn't called. The returned function unsubscribes.
 */
export function onOrientationChange(listener: (orientation: Orientation) => void): () => void {
  let last = getOrientation();
  const subscription = Dimensions.addEventListener(
    'change',
    ({ window }: { window: ScaledSize }) => {
      const orientation = toOrientation(window);
      if (orientation !== last) listener(orientation);
      last = orientation;
    },
  );
  return () => subscription.remove();
}
