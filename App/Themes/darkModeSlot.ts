import type { Action } from '@/Store/action';
import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The reader's own choice of appearance, for phones without a dark mode; the settings keep it. */
export const darkModeSlot = createSlot({
  isDarkMode: (_: StoreState): boolean => false,
  toggleDarkMode: (): Action => ({ type: 'TOGGLE_DARK_MODE' }),
});
