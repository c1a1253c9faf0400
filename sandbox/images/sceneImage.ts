import type { Scene } from '../story.ts';
import { Canvas } from './canvas.ts';
import { palettes } from './palettes.ts';
import { scenes } from './scenes.ts';

/** The original size of most images. */
export const ORIGINAL = { width: 1920, height: 1280 };

/**
 * Renders a scene as SVG.
 *
 * - `version` is the width and the aspect ratio: "w640", "w320r16_9", "w800r1"
 * - `seed` may end with the original size: "pier-600x2400"
 */
export function renderScene(scene: Scene, seed: string, version = ''): string {
  const [, ownWidth = ORIGINAL.width, ownHeight = ORIGINAL.height] =
    /-(\d+)x(\d+)$/.exec(seed) ?? [];
  const [, width = ownWidth, across, down = 1] =
    /^w(\d+)(?:r(\d+)(?:_(\d+))?)?$/.exec(version) ?? [];
  const wide = Math.min(Number(width), Number(ownWidth));
  const ratio = across ? Number(across) / Number(down) : Number(ownWidth) / Number(ownHeight);
  const canvas = new Canvas(`${scene}/${seed}`);
  scenes[scene](canvas, canvas.pick(...palettes));
  return canvas.svg(wide, Math.round(wide / ratio));
}

export const isScene = (name: string): name is Scene => Object.hasOwn(scenes, name);
