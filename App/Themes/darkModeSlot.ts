import type { Action } from '@/Store/action';
import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The app's own dark mode setting, for systems without dark mode. `App/Settings/` implements it. */
export const darkModeSlot = createSlot({
  isDarkMode: (_: StoreState): boolean => false,
  toggleDarkMode: (): Action => ({ type: 'TOGGLE_DARK_MODE' }),
});
