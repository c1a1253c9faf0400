import { getYouTubeEmbedUrl } from './youTube';
import type * as phone from './youTubePage';

/** Returns the URL of the player. No page around the player is needed, as browsers identify the website to YouTube. */
export const getYouTubePage: typeof phone.getYouTubePage = (videoId) => ({
  uri: getYouTubeEmbedUrl(videoId),
});

({ getYouTubePage }) satisfies typeof phone;
