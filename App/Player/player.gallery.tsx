/*
 * Shows the player in states that are hard to reach by hand: various durations, no thumbnail, a
 * failing video, YouTube and an unknown host.
 */
import { createSampleMedia } from '@/Components/Images/createSampleMedia';
import { VideoPlayer } from './VideoPlayer';
import { LIVE } from './VideoThumbnail';

const { cdnUrl } = createSampleMedia('sea');
const durations = { '59 seconds': 59, 'an hour': 3600, live: LIVE, 'no duration': 0 };

/**
 * Each label in `durations` becomes an entry of its own, so a new duration needs only one line
 * above.
 */
const videos = Object.fromEntries(
  Object.entries(durations).map(([name, duration]) => [
    name,
    <VideoPlayer key={name} videoId="clip" thumbnailUrl={cdnUrl} duration={duration} />,
  ]),
);

export const player = {
  ...videos,
  'no thumbnail': <VideoPlayer videoId="clip" duration={15} />,
  'a video that fails': <VideoPlayer videoId="broken" thumbnailUrl={cdnUrl} duration={15} />,
  YouTube: <VideoPlayer type="youtube" videoId="M7lc1UVf-VE" thumbnailUrl={cdnUrl} />,
  'an unknown host': <VideoPlayer type="brightcove" showThumbnail={false} />,
};
