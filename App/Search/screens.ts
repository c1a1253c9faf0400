/*
 * Maps the `Search` route to a function that returns its component.
 */
import type { Screens } from '@/Navigation/feature';
import { SearchScreen } from './SearchScreen';

export const searchScreens: Screens = {
  Search: () => SearchScreen,
};
