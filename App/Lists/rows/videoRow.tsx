/*
 * Shows a video as a card that plays inside the list while its row is visible, and opens the
 * article with the video's `articleId` on a tap. The entry's data is itself the video, so one
 * object feeds the card, the tracking params and `getVideo`.
 */
import { getArticleUrlById } from '@/Backend/webUrls';
import { parseListedVideo } from '@/News';
import { getVideoTrackingParams } from '@/Player';
import type { RowKind } from '../rowKinds';
import { getCardProps } from './getCardProps';
import { VideoCard } from './VideoCard';

/** A feed entry that consists of a video. */
export const videoRow: RowKind<'categorizedVideo'> = {
  parse: parseListedVideo,
  Card: (row) => (
    <VideoCard
      {...getCardProps(row)}
      title={row.entry.data.title}
      video={row.entry.data}
      customParams={getVideoTrackingParams({
        ...row.entry.data,
        videoChannelId: row.list.channelId,
      })}
      visibility={row.list.visibility}
    />
  ),
  // The article opens on its own, so no list params or `itemIndex` are passed.
  getDestination: ({ data: { articleId } }) => [
    'ArticleDetail',
    { articleId, isSingleArticle: true },
  ],
  getTrackedIds: ({ data: { articleId } }) => ({ articleId }),
  getShareContent: ({ data: { articleId, title } }, webHost) => ({
    url: getArticleUrlById(articleId, webHost),
    message: title,
  }),
  getVideo: ({ data }) => data,
};
