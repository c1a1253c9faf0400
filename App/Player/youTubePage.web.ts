import { getYouTubeEmbedUrl } from './youTube';
import type * as phone from './youTubePage';

/** The browser shows pages in frames anyway, and says itself who has them. */
export const getYouTubePage: typeof phone.getYouTubePage = (videoId) => ({
  uri: getYouTubeEmbedUrl(videoId),
});

({ getYouTubePage }) satisfies typeof phone;
