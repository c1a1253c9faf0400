/*
 * Maps the route name `ActivityScreen` to a function that returns the component.
 */
import type { Screens } from '@/Navigation/feature';
import { ActivityScreen } from './ActivityScreen';

export const listsScreens: Screens = {
  ActivityScreen: () => ActivityScreen,
};
