import { readFile } from 'node:fs/promises';

/** The one clip that plays for every video. Its file is in pieces, so that it can also be streamed. */
export const CLIP_SECONDS = 15;

let loaded: Promise<Buffer> | undefined;

export const loadClip = () => {
  loaded ??= readFile(new URL('./clip.mp4', import.meta.url));
  return loaded;
};
