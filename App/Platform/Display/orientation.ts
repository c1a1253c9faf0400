import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';
import { Dimensions, type ScaledSize } from 'react-native';
import { logError } from '../log';
import { os } from '../os';

export type Orientation = 'PORTRAIT' | 'LANDSCAPE';

export const lockPortrait = (): void =>
  void lockAsync(OrientationLock.PORTRAIT_UP).catch((error) => logError('locking portrait', error));

/** Android shows what may turn in a window of its own, and the app's stays as it is. */
export function unlockOrientation(): void {
  if (os === 'ios') unlockAsync().catch((error) => logError('unlocking the orientation', error));
}

const orientationOf = ({ width, height }: { width: number; height: number }): Orientation =>
  width > height ? 'LANDSCAPE' : 'PORTRAIT';

/** How the app stands at this moment. */
export const getOrientation = () => orientationOf(Dimensions.get('window'));

export function onOrientationChange(listener: (orientation: Orientation) => void): () => void {
  let last = getOrientation();
  const subscription = Dimensions.addEventListener(
    'change',
    ({ window }: { window: ScaledSize }) => {
      const orientation = orientationOf(window);
      if (orientation !== last) listener(orientation);
      last = orientation;
    },
  );
  return () => subscription.remove();
}
