import { componentOf } from './screens';

export { AboveScreens } from './screens';

/** Phones have all screens with the app. */
export const screenOf = (routeName: string) => () => componentOf(routeName);

export const loadScreens = async () => {};
