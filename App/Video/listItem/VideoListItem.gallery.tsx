/*
 * Provides sample items that show `VideoListItem` in its different forms: in a photo story, in an
 * article, in a video list and as an episode.
 */
import { createSampleMedia } from '@/Components/Images/createSampleMedia';
import { ListType } from '@/News';
import { VideoSourceTypes } from '@/Player';
import type { VideoItem } from './VideoItem';
import { VideoListItem } from './VideoListItem';

const video: VideoItem = {
  articleId: '1001',
  title: '停航十二年的渡轮，今晚重新开过海湾：船长说，他还记得每一盏灯的位置',
  category: '城市之外',
  mainCategory: '城市',
  publishTime: 1_780_000_000,
  type: VideoSourceTypes.ZABROVIDEO,
  videoId: 'harbour',
  duration: 3600,
  thumbnail: createSampleMedia('sea').cdnUrl,
};

/**
 * The changes are spread last and so override the shared sample. The durations 59, 0 and the
 * default 3600 cover less than a minute, none and a full hour.
 */
const renderVideoItem = (listType?: string, changes?: Partial<VideoItem>) => (
  <VideoListItem video={{ ...video, ...changes }} listType={listType} canPlay />
);

export const videoItems = {
  'page of a photo story': renderVideoItem(undefined, { inPhotoStory: true, duration: 59 }),
  'of an article': renderVideoItem(undefined, { isFeatured: true, isSponsored: true }),
  'in a list of videos': renderVideoItem(ListType.VIDEO, { duration: 0 }),
  episode: <VideoListItem video={video} listType={ListType.OTT_VIDEO} isOtt canPlay />,
};
