import { os } from '../os';

type Options = { statusBarHidden?: boolean; statusBarStyle?: 'light' | 'dark' };

/**
 * Returns the status bar options of a screen on iOS. On Android returns none, as they would override React Native's
 * `StatusBar`.
 */
export const getIosStatusBarOptions = (options: Options): Options => (os === 'ios' ? options : {});
