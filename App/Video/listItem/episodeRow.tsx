/*
 * Describes how a generic list draws, opens and shares an episode, using `VideoListItem` as the
 * card.
 */
import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getArticleUrlById } from '@/Backend/webUrls';
import type { RowKind } from '@/Lists';
import { ListType } from '@/News';
import { VideoListItem } from './VideoListItem';

/** The row of an episode in the list of its programme. `VideoListItem` handles and tracks the taps. */
export const episodeRow: RowKind<'ottVideo'> = {
  // `isOtt` selects a still thumbnail instead of an inline player, so the row needs no playback.
  Card: ({ entry, index, list }) => (
    <VideoListItem
      video={entry.data}
      isOtt
      canPlay={false}
      listType={ListType.OTT_VIDEO}
      eventCategory={EVT_CATEGORY.OTT_VIDEO_LIST}
      categoryName={list.channelName}
      itemPosition={index}
    />
  ),
  // Uses the episode's title alone, whereas a tap handled by `VideoListItem` joins programme name
  // and category.
  getDestination: ({ data: { articleId, title } }) => [
    'VideoDetail',
    { articleId: articleId ?? undefined, title, isSingleArticle: true },
  ],
  getShareContent: ({ data: { articleId, title } }, webHost) => ({
    url: getArticleUrlById(articleId ?? '', webHost),
    message: title,
  }),
};
