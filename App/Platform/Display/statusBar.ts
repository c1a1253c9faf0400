import { os } from '../os';

type Options = { statusBarHidden?: boolean; statusBarStyle?: 'light' | 'dark' };

/** Returns no options on Android, where they would override React Native's `StatusBar`. */
export const getIosStatusBarOptions = (options: Options): Options => (os === 'ios' ? options : {});
