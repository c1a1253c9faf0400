import { hide, preventAutoHideAsync } from 'expo-splash-screen';
import { logError } from '../log';

/** Keeps the phone's launch screen up: else the reader would see an empty window while the app gets ready. */
export const keepSplashScreen = (): void =>
  void preventAutoHideAsync().catch((error) => logError('keeping the launch screen', error));

export const hideSplashScreen = (): void => hide();
