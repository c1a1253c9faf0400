import { getYouTubeEmbedUrl } from './youTube';
import type * as phone from './youTubeWebViewSource';

/** Returns the URL of the YouTube player. Phones need an HTML page around the player, browsers don't. */
export const getYouTubeWebViewSource: typeof phone.getYouTubeWebViewSource = (videoId) => ({
  uri: getYouTubeEmbedUrl(videoId),
});

({ getYouTubeWebViewSource }) satisfies typeof phone;
