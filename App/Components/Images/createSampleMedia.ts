import { buildConfig } from '@/Backend/buildConfig';
import type { Media } from './MediaHelpers';

/** Returns a sample image for the component gallery. Each seed gives a different image. */
export const createSampleMedia = (scene: string, seed = 1): Media => ({
  cdnUrl: new URL(`/media/${scene}/${seed}.webp`, buildConfig.NEWSFEED_API_BASE_URL).href,
});
