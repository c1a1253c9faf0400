import { getBuildNumber } from '../device';
import { os } from '../os';

/** The suffix of the user agent by which the publisher's pages recognize the app. */
export const appInfo = () => ` app/zav.az.ozed appVersion/${getBuildNumber()} platform/${os}`;

/** The suffix for full-screen pages, which also adapt to dark mode. */
export const pageUserAgent = (isDark: boolean) => `${appInfo()} darkMode/${isDark}`;
