import { createSelector } from 'reselect';
import type { StoreState } from '@/Store/state';
import { type HomeMenuItem, isDefaultChannel, isFixedChannel } from './HomeMenuItem';

/** The channels as the Home tab shows them. */
export const menuItemsSelector = createSelector(
  ({ homeMenu }: StoreState) => homeMenu.menuItems,
  (menuItems): readonly HomeMenuItem[] => [
    ...menuItems.filter(isFixedChannel),
    ...menuItems.filter(isDefaultChannel),
  ],
);
