import { getBuildNumber } from '@/Platform/device';
import { os } from '@/Platform/os';

/** By this end of the user agent the publisher's pages know that the app shows them. */
export const appInfo = () => ` app/zav.az.ozed appVersion/${getBuildNumber()} platform/${os}`;
