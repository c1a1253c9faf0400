/*
 * Merges the drawing functions into one table, keyed by the names under which the two modules
 * export them.
 */
import type { Scene } from '../story.ts';
import type { Canvas } from './canvas.ts';
import * as indoors from './indoors.ts';
import type { Mood } from './moods.ts';
import * as outdoors from './outdoors.ts';

export const scenes: Record<Scene, (canvas: Canvas, mood: Mood) => void> = {
  ...outdoors,
  ...indoors,
};
