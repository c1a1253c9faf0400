import { createSelector } from 'reselect';
import type { StoreState } from '@/Store/state';
import { type HomeMenuItem, isDefaultChannel, isFixedChannel } from './HomeMenuItem';

export const availableChannelsSelector = ({ homeMenu }: StoreState) => homeMenu.menuItems;
export const previousMenuItemsSelector = ({ homeMenu }: StoreState) => homeMenu.previousMenuItems;

/** The channels as the Home tab shows them. */
export const menuItemsSelector = createSelector(
  availableChannelsSelector,
  (menuItems): readonly HomeMenuItem[] => [
    ...menuItems.filter(isFixedChannel),
    ...menuItems.filter(isDefaultChannel),
  ],
);

/** The publisher has added a channel. */
export const hasNewChannelsSelector = createSelector(
  availableChannelsSelector,
  previousMenuItemsSelector,
  (menuItems, previous) => checkHasNewChannels(menuItems, previous),
);

export function checkHasNewChannels(
  menuItems: readonly HomeMenuItem[],
  previous: readonly HomeMenuItem[] | null,
): boolean {
  const known = new Set(previous?.map(({ actionLink }) => actionLink));
  return previous !== null && menuItems.some(({ actionLink }) => !known.has(actionLink));
}

/** The search that the header invites to. */
export const searchPlaceholderSelector = ({ hotTags }: StoreState): string | undefined =>
  hotTags.tags[hotTags.hotIndex];
