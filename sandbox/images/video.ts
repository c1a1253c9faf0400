import { readFile } from 'node:fs/promises';

/** The same clip is played for every video. It is a fragmented MP4, so that it can also be streamed. */
export const CLIP_SECONDS = 15;

let loaded: Promise<Buffer> | undefined;

export const loadClip = () => {
  loaded ??= readFile(new URL('./clip.mp4', import.meta.url));
  return loaded;
};
