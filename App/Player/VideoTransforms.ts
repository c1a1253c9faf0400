import { fields, id, number, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import { parseServerDate } from '@/I18n/DateUtils';
import { type Video, videoImageParsers } from '@/News';
import { VideoSourceTypes } from './VideoSourceTypes';

const parseSeconds: Parser<number> = (value) => {
  const seconds = parseServerDate(text(value)).getTime() / 1000;
  if (Number.isNaN(seconds)) throw new ParseError('is not a date');
  return seconds;
};

/** Parses a video in a response of the programme API or the app's own API. */
export const parseVideoRecord = fields({
  article_id: optional(id, null),
  category: optional(text, ''),
  title: optional(text, ''),
  video_type: optional(id, VideoSourceTypes.YOUTUBE),
  video_id: optional(id, null),
  player_id: optional(id, null),
  ...videoImageParsers,
  duration: optional(number, 0),
  /** Unix time in seconds. */
  publish_start_date: optional(parseSeconds, null),
});
export type VideoRecord = Parser.Output<typeof parseVideoRecord>;

/** Converts a video from a response to an item of a video list. */
export const getRenderVideoObject = (video: VideoRecord) => ({
  category: video.category,
  articleId: video.article_id,
  title: video.title,
  type: video.video_type,
  videoId: video.video_id,
  playerId: video.player_id,
  thumbnail: video.thumbnail,
  duration: video.duration,
  publishTime: video.publish_start_date,
  thumbnails: video.thumbnails,
});
export type VideoRenderObject = ReturnType<typeof getRenderVideoObject>;

/** Returns an ID that is unique in a list, even if an article has several videos. */
export const getVideoListItemId = ({ article_id, video_id, player_id }: VideoRecord) =>
  [article_id, video_id, player_id].map((part) => part ?? '').join('-');

/** Returns the `VideoPlayer` props for a video from a content block, an article or a list. */
export const getVideoPlayerPropsFromVideoItem = ({
  type,
  videoId,
  duration,
  thumbnail,
  thumbnails,
}: Partial<Video>) => ({
  type: type ?? '',
  videoId: videoId ?? null,
  duration: duration ?? 0,
  thumbnailUrl:
    (type === VideoSourceTypes.ZABROVIDEO ? thumbnails?.defaultQuality : thumbnails?.highQuality) ??
    thumbnail ??
    null,
});
