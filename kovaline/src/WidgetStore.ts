import { createAppStore } from '@/Store/createAppStore';
import { Startup } from '@/Store/StartupRedux';
import type { StoreState } from '@/Store/state';
import { type GetCardState, GetCards } from './cards/GetCardsRedux';
import { getCardsSagas } from './cards/GetCardsSagas';
import { HomePageEntrance, type HomePageEntranceState } from './entrances/HomePageEntranceRedux';
import { homePageEntranceSagas } from './entrances/HomePageEntranceSagas';

export type WidgetState = Pick<StoreState, 'startup'> & {
  widgets: GetCardState;
  homePageEntrance: HomePageEntranceState;
};

/** The one store of all widgets. It outlives what the app does with its own: nothing in it is the reader's. */
export const store = createAppStore<WidgetState>({
  slices: [Startup, GetCards, HomePageEntrance],
  sagas: [...getCardsSagas, ...homePageEntranceSagas],
  persistConfig: { prefix: 'root:' },
});
