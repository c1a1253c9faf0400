import { buildConfig } from '@/Backend/buildConfig';
import type { Media } from './MediaHelpers';

/** A picture that the sandbox draws; each seed gives another one. For the gallery. */
export const sampleMedia = (scene: string, seed = 1): Media => ({
  cdnUrl: new URL(`/media/${scene}/${seed}.webp`, buildConfig.NEWSFEED_API_BASE_URL).href,
});
