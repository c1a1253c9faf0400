import { getBuildNumber } from '../device';
import { os } from '../os';

/** By this end of the user agent the publisher's pages know that the app shows them. */
export const appInfo = () => ` app/zav.az.ozed appVersion/${getBuildNumber()} platform/${os}`;

/** For whole pages, which also follow the app's appearance. */
export const pageUserAgent = (isDark: boolean) => `${appInfo()} darkMode/${isDark}`;
