import { getYouTubeEmbedUrl } from './youTube';
import type * as phone from './youTubePage';

/** Returns the URL of the YouTube player. Phones need an HTML page around the player, browsers don't. */
export const getYouTubePage: typeof phone.getYouTubePage = (videoId) => ({
  uri: getYouTubeEmbedUrl(videoId),
});

({ getYouTubePage }) satisfies typeof phone;
