import { createSelector } from 'reselect';
import type { WidgetState } from '../WidgetStore';
import type { HomePageEntranceItem } from './HomePageEntranceItem';

const entranceState = (state: WidgetState) => state.homePageEntrance;

// Each change of the slice gives a new list, and with it a new order.

export const getServiceEntrances = createSelector(
  entranceState,
  ({ serviceEntrances }): readonly HomePageEntranceItem[] => [...serviceEntrances],
);

const getPromotionEntrances = createSelector(
  entranceState,
  ({ promotionEntrances }): readonly HomePageEntranceItem[] => [...promotionEntrances],
);

/** The pinned ones as the page has them, then the others in any order. All readers see the same. */
export const getShufflePromotionEntrances = createSelector(
  getPromotionEntrances,
  (entrances): readonly HomePageEntranceItem[] => [
    ...entrances.filter(({ isPinned }) => isPinned),
    ...shuffled(entrances.filter(({ isPinned }) => !isPinned)),
  ],
);

function shuffled<Item>(items: readonly Item[]): Item[] {
  const left = [...items];
  return items.flatMap(() => left.splice(Math.floor(Math.random() * left.length), 1));
}
