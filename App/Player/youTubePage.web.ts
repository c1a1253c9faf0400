import { getYouTubeEmbedUrl } from './youTube';
import type * as phone from './youTubePage';

/** Returns the URL of the player itself. It needs no page around it, as browsers already identify the website. */
export const getYouTubePage: typeof phone.getYouTubePage = (videoId) => ({
  uri: getYouTubeEmbedUrl(videoId),
});

({ getYouTubePage }) satisfies typeof phone;
