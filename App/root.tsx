import { WaitForSafeAreaInsets } from '@/Platform/Display/safeArea';
import { keepSplashScreenVisible } from '@/Platform/Display/splashScreen';
import { AppRoot } from '@/Shell/AppRoot';

keepSplashScreenVisible();

/** The root component on phones. The app's modules are only evaluated once the safe area has been measured. */
export const Root = () => <WaitForSafeAreaInsets>{() => <AppRoot />}</WaitForSafeAreaInsets>;
