/** Data about a video for ad requests and analytics events. */
export type CustomParams = Readonly<Record<string, string | number | boolean>>;

type Video = {
  articleId?: string | null;
  channelId?: string | null;
  videoChannelId?: string | null;
  videoId?: string | null;
};

/** Returns the params for a video of an article or episode. Missing IDs are sent as empty strings. */
export const getVideoTrackingParams = ({
  articleId,
  channelId,
  videoChannelId,
  videoId,
}: Video): CustomParams => ({
  article_id: articleId ?? '',
  channel_id: channelId ?? '',
  video_channel_id: videoChannelId ?? '',
  video_id: videoId ?? '',
});
