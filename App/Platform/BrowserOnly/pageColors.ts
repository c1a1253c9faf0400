import type { ColorScheme } from '../Display/colorScheme';

type PageColors = { colorScheme: ColorScheme; barColor: string; backgroundColor: string };

/** Colors the browser page around the app. No-op on phones, where the app fills the screen. */
export const setPageColors = (_colors: PageColors): void => {};
