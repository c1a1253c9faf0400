import { createSelector } from 'reselect';
import type { WidgetState } from '../WidgetStore';
import type { HomePageEntranceItem } from './HomePageEntranceItem';

const selectHomePageEntrances = (state: WidgetState) => state.homePageEntrance;

// These selectors copy the arrays, so that the promotions are shuffled again after each change of the slice.

export const getServiceEntrances = createSelector(
  selectHomePageEntrances,
  ({ serviceEntrances }): readonly HomePageEntranceItem[] => [...serviceEntrances],
);

const getPromotionEntrances = createSelector(
  selectHomePageEntrances,
  ({ promotionEntrances }): readonly HomePageEntranceItem[] => [...promotionEntrances],
);

/** Returns the pinned promotions, then all others in random order. All widgets get the same order. */
export const getShufflePromotionEntrances = createSelector(
  getPromotionEntrances,
  (entrances): readonly HomePageEntranceItem[] => [
    ...entrances.filter(({ isPinned }) => isPinned),
    ...shuffle(entrances.filter(({ isPinned }) => !isPinned)),
  ],
);

function shuffle<Item>(items: readonly Item[]): Item[] {
  const remaining = [...items];
  return items.flatMap(() => remaining.splice(Math.floor(Math.random() * remaining.length), 1));
}
