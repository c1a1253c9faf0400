import { youTubeAddress } from './youTube';
import type * as phone from './youTubePage';

/** The browser shows pages in frames anyway, and says itself who has them. */
export const youTubePage: typeof phone.youTubePage = (videoId) => ({
  uri: youTubeAddress(videoId),
});

({ youTubePage }) satisfies typeof phone;
