import type { ColorScheme } from '../Display/colorScheme';

type Surroundings = { colorScheme: ColorScheme; barColor: string; backgroundColor: string };

/** Colours what a browser draws around the app. On phones the app fills the screen. */
export const setPageColors = (_: Surroundings): void => {};
