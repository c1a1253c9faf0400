import type { Scene } from '../story.ts';
import { Canvas } from './canvas.ts';
import { moods } from './moods.ts';
import { scenes } from './scenes.ts';

/** The size of a picture as it was "taken". */
export const ORIGINAL = { width: 1920, height: 1280 };

/**
 * The drawing of a scene; `version` names width and ratio as the image addresses of the app do:
 * "w640", "w320r16_9", "w800r1".
 */
export function picture(scene: Scene, seed: string, version = ''): string {
  const [, width, across = '3', down = across === '3' ? '2' : '1'] =
    /^w(\d+)(?:r(\d+)(?:_(\d+))?)?$/.exec(version) ?? [];
  const wide = Math.min(Number(width ?? ORIGINAL.width), ORIGINAL.width);
  const canvas = new Canvas(`${scene}/${seed}`);
  scenes[scene](canvas, canvas.pick(...moods));
  return canvas.svg(wide, Math.round((wide * Number(down)) / Number(across)));
}

export const isScene = (name: string): name is Scene => Object.hasOwn(scenes, name);
