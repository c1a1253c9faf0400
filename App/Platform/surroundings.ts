import type { ColorScheme } from './colorScheme';

/** Colours what the browser draws around the app; on phones the app fills the screen. */
export const colorSurroundings = (_scheme: ColorScheme, _barColor: string): void => {};
