import { getYouTubeEmbedUrl } from './youTube';
import type * as phone from './youTubePage';

/** The URL of the player itself: browsers already identify the website, so no page around the player is needed. */
export const getYouTubePage: typeof phone.getYouTubePage = (videoId) => ({
  uri: getYouTubeEmbedUrl(videoId),
});

({ getYouTubePage }) satisfies typeof phone;
