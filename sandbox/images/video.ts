import { readFile } from 'node:fs/promises';

/** Length of the clip that all videos play. The clip is a fragmented MP4, so that it can also be streamed. */
export const CLIP_SECONDS = 15;

let loaded: Promise<Buffer> | undefined;

export const loadSampleVideo = () => {
  loaded ??= readFile(new URL('./clip.mp4', import.meta.url));
  return loaded;
};
