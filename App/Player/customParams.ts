/** What the owner of a video says of it: it goes to the ad's server and into the reports. */
export type CustomParams = Readonly<Record<string, string | number | boolean>>;

type Video = {
  articleId?: string | null;
  channelId?: string | null;
  videoChannelId?: string | null;
  videoId?: string | null;
};

/** For a video of an article or an episode. What is missing is said to be. */
export const getCustomParams = ({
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
