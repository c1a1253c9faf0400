import { getScreenComponent } from './screens';

export { GlobalOverlays } from './screens';

/** Returns a getter for a route's screen. On phones, all screens are in the app's bundle. Browsers load them later. */
export const createScreenGetter = (routeName: string) => () => getScreenComponent(routeName);

export const loadScreens = async () => {};
