import { os } from '../os';

type Options = { statusBarHidden?: boolean; statusBarStyle?: 'light' | 'dark' };

/**
 * Screen options for the status bar. Only iOS needs them. On Android they would
 * override React Native's `StatusBar`.
 */
export const statusBarOptions = (options: Options): Options => (os === 'ios' ? options : {});
