import { getScreenComponent } from './screens';

export { GlobalOverlays } from './screens';

/** Returns a function that returns the component of a route's screen. In browsers, the component loads later. */
export const createRouteScreenGetter = (routeName: string) => () => getScreenComponent(routeName);

export const loadScreens = async () => {};
