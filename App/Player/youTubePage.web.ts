import { getYouTubeEmbedUrl } from './youTube';
import type * as phone from './youTubePage';

/** Browsers send their own URL, so the player needs no page around it. */
export const getYouTubePage: typeof phone.getYouTubePage = (videoId) => ({
  uri: getYouTubeEmbedUrl(videoId),
});

({ getYouTubePage }) satisfies typeof phone;
