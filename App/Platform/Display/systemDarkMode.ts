import { os, osVersion } from '../os';

/** The phone has light and dark of its own, and the app follows: from iOS 13 and Android 10 on. */
export const isNativeSystemDarkMode = Number.parseInt(osVersion, 10) >= (os === 'ios' ? 13 : 29);
