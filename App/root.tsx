import { SafeAreaGate } from '@/Platform/Display/safeArea';
import { keepSplashScreen } from '@/Platform/Display/splashScreen';
import { AppRoot } from '@/Shell/AppRoot';

keepSplashScreen();

/** What the phone draws. Modules run when they are first used: those of the app after the measuring. */
export const Root = () => <SafeAreaGate>{() => <AppRoot />}</SafeAreaGate>;
