import type { Scene } from '../story.ts';
import type { Canvas } from './canvas.ts';
import * as city from './city.ts';
import * as indoors from './indoors.ts';
import type { Mood } from './palettes.ts';
import * as nature from './nature.ts';

export const scenes: Record<Scene, (canvas: Canvas, mood: Mood) => void> = {
  ...city,
  ...indoors,
  ...nature,
};
