import { getBuildNumber } from '../device';
import { os } from '../os';

/** The suffix of the user agent by which the publisher's pages recognize the app. */
export const appInfo = () => ` app/zav.az.ozed appVersion/${getBuildNumber()} platform/${os}`;

/**
 * The user agent suffix for pages that fill the screen. `darkMode` tells the publisher's pages which color scheme to
 * use.
 */
export const getPageUserAgent = (isDark: boolean) => `${appInfo()} darkMode/${isDark}`;
