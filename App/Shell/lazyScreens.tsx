import { getScreenComponent } from './screens';

export { GlobalOverlays } from './screens';

/** Phones have all screens with the app. */
export const getScreen = (routeName: string) => () => getScreenComponent(routeName);

export const loadScreens = async () => {};
