import { MeasuredWindow } from '@/Platform/safeArea';
import { keepSplashScreen } from '@/Platform/splashScreen';
import { AppRoot } from '@/Shell/AppRoot';

keepSplashScreen();

/** What the phone draws. Modules run when they are first used: those of the app after the measuring. */
export const Root = () => <MeasuredWindow>{() => <AppRoot />}</MeasuredWindow>;
