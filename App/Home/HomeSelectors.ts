import { createSelector } from 'reselect';
import type { StoreState } from '@/Store/state';
import {
  type HomeMenuItem,
  isDefaultChannel,
  isFixedChannel,
  recommendationsChannel,
} from './HomeMenuItem';

/** The channels in the order of the Home tab: fixed channels first. */
export const menuItemsSelector = createSelector(
  ({ homeMenu }: StoreState) => homeMenu.menuItems,
  (menuItems): readonly HomeMenuItem[] => [
    ...menuItems.filter(isFixedChannel),
    ...menuItems.filter(isDefaultChannel),
  ],
);

/** Returns the channels of the menu, or only the recommendations until the first menu has loaded. */
export const getChannels = (state: StoreState): readonly HomeMenuItem[] => {
  const menu = menuItemsSelector(state);
  return menu.length > 0 ? menu : defaultChannels;
};
const defaultChannels = [recommendationsChannel];
