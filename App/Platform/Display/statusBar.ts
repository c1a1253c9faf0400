import { os } from '../os';

type Options = { statusBarHidden?: boolean; statusBarStyle?: 'light' | 'dark' };

/**
 * Options of a screen. An iPhone asks the screens alone how its status bar looks, and Android does as
 * React Native's `StatusBar` says as long as no screen asks.
 */
export const statusBarOptions = (options: Options): Options => (os === 'ios' ? options : {});
