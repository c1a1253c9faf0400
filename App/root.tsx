import { WaitForSafeAreaInsets } from '@/Platform/Display/safeArea';
import { keepSplashScreenVisible } from '@/Platform/Display/splashScreen';
import { AppRoot } from '@/Shell/AppRoot';

keepSplashScreenVisible();

/** Evaluates the app's modules after the safe area has been measured, because their styles depend on its size. */
export const Root = () => <WaitForSafeAreaInsets>{() => <AppRoot />}</WaitForSafeAreaInsets>;
