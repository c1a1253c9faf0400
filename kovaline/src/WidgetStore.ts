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

/** The Redux store of all widgets. It contains no user data, so signing out doesn't clear it. */
export const store = createAppStore<WidgetState>({
  slices: [Startup, GetCards, HomePageEntrance],
  sagas: [...getCardsSagas, ...homePageEntranceSagas],
  persistConfig: { prefix: 'root:' },
});
