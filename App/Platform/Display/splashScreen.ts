import { hide, preventAutoHideAsync } from 'expo-splash-screen';
import { logError } from '../log';

/** Keeps the splash screen visible. Otherwise the user would see an empty window while the app loads. */
export const keepSplashScreenVisible = (): void =>
  void preventAutoHideAsync().catch((error) => logError('keeping the splash screen', error));

export const hideSplashScreen = (): void => hide();
