import { os, osVersion } from '../os';

/** True if the OS has a dark mode that the app can follow: from iOS 13 and Android 10 on. */
export const isNativeSystemDarkMode = Number.parseInt(osVersion, 10) >= (os === 'ios' ? 13 : 29);
