import { createSelector } from 'reselect';
import type { StoreState } from '@/Store/state';
import { frontPage, type HomeMenuItem, isDefaultChannel, isFixedChannel } from './HomeMenuItem';

/** The channels as the Home tab shows them. */
export const menuItemsSelector = createSelector(
  ({ homeMenu }: StoreState) => homeMenu.menuItems,
  (menuItems): readonly HomeMenuItem[] => [
    ...menuItems.filter(isFixedChannel),
    ...menuItems.filter(isDefaultChannel),
  ],
);

/** Every menu begins with the front page: until the first one has come, it stands there alone. */
export const channelsOf = (state: StoreState): readonly HomeMenuItem[] => {
  const menu = menuItemsSelector(state);
  return menu.length > 0 ? menu : frontPageAlone;
};
const frontPageAlone = [frontPage];
