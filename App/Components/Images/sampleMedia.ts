import { buildConfig } from '@/Backend/buildConfig';
import type { Media } from './MediaHelpers';

/** A generated image of the sandbox, for the gallery. Each seed gives a different one. */
export const sampleMedia = (scene: string, seed = 1): Media => ({
  cdnUrl: new URL(`/media/${scene}/${seed}.webp`, buildConfig.NEWSFEED_API_BASE_URL).href,
});
