import { buildConfig } from '@/Backend/buildConfig';
import type { Media } from './MediaHelpers';

/** Returns a sample image from the sandbox server for the gallery. Each seed gives a different image. */
export const createSampleMedia = (scene: string, seed = 1): Media => ({
  cdnUrl: new URL(`/media/${scene}/${seed}.webp`, buildConfig.NEWSFEED_API_BASE_URL).href,
});
