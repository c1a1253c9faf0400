import type { ColorScheme } from './colorScheme';

type Surroundings = { scheme: ColorScheme; bars: string; ground: string };

/** Colours what a browser draws around the app. On phones the app fills the screen. */
export const colorSurroundings = (_: Surroundings): void => {};
