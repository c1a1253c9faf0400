import { getArticleUrlById } from '@/Backend/webAddresses';
import { readListedVideo } from '@/News';
import { customParamsOf } from '@/Player';
import type { RowKind } from '../rowKinds';
import { cardOf } from './cardOf';
import { PlayingCard } from './PlayingCard';

/** A video that stands in a feed by itself. */
export const videoRow: RowKind<'categorizedVideo'> = {
  read: readListedVideo,
  Card: (row) => (
    <PlayingCard
      {...cardOf(row)}
      title={row.entry.data.title}
      video={row.entry.data}
      customParams={customParamsOf({ ...row.entry.data, videoChannelId: row.list.channelId })}
      visibility={row.list.visibility}
    />
  ),
  open: ({ data: { articleId } }) => ['ArticleDetail', { articleId, isSingleArticle: true }],
  ids: ({ data: { articleId } }) => ({ articleId }),
  share: ({ data: { articleId, title } }, webHost) => ({
    url: getArticleUrlById(articleId, webHost),
    message: title,
  }),
  video: ({ data }) => data,
};
