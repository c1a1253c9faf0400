import { getScreenComponent } from './screens';

export { GlobalOverlays } from './screens';

/** On phones, all screens are part of the app's bundle. Browsers load them after startup. */
export const getScreen = (routeName: string) => () => getScreenComponent(routeName);

export const loadScreens = async () => {};
