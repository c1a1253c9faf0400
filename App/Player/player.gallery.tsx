import { sampleMedia } from '@/Components/Images/sampleMedia';
import { VideoPlayer } from './VideoPlayer';
import { LIVE } from './VideoThumbnail';

const { cdnUrl } = sampleMedia('sea');
const lengths = { '59 seconds': 59, 'an hour': 3600, live: LIVE, 'no length': 0 };

const films = Object.fromEntries(
  Object.entries(lengths).map(([name, duration]) => [
    name,
    <VideoPlayer key={name} videoId="clip" thumbnailUrl={cdnUrl} duration={duration} />,
  ]),
);

export const player = {
  ...films,
  'no picture': <VideoPlayer videoId="clip" duration={15} />,
  'a film that fails': <VideoPlayer videoId="broken" thumbnailUrl={cdnUrl} duration={15} />,
  YouTube: <VideoPlayer type="youtube" videoId="M7lc1UVf-VE" thumbnailUrl={cdnUrl} />,
  'an unknown host': <VideoPlayer type="brightcove" showThumbnail={false} />,
};
