import type { Scene } from '../story.ts';
import type { Canvas } from './canvas.ts';
import * as city from './city.ts';
import * as indoors from './indoors.ts';
import * as nature from './nature.ts';
import type { Palette } from './palettes.ts';

export const scenes: Record<Scene, (canvas: Canvas, palette: Palette) => void> = {
  ...city,
  ...indoors,
  ...nature,
};
