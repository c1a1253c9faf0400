import { useTimeAgo } from '@/I18n/useTimeAgo';
import type { Article } from '@/News';
import {
  ArticleDisplayMode,
  getLargeImageUrl,
  getSmallImageUrl,
  getThumbnailUrls,
  isPhotoStory,
} from '@/News';
import { getVideoTrackingParams } from '@/Player';
import { BigImageListItem } from './BigImageListItem';
import type { ItemProps } from './itemProps';
import { NormalImageListItem } from './NormalImageListItem';
import { ThreeImageListItem } from './ThreeImageListItem';
import { VideoBigImageListItem } from './VideoBigImageListItem';

type Props = Pick<ItemProps, 'listIndex' | 'titleColor' | 'hasSeparator' | 'onPressItem'> & {
  article: Article;
  /** Overrides the article's display mode. Can also be "leftImage" or "rightImage". */
  displayMode?: string;
  hasFooter?: boolean;
  testIdScreenName?: string;
  /** Whether an inline video may play. If undefined, the article shows an image instead of the video. */
  canPlay?: boolean;
  /** The list's channel, sent with the requests for preroll ads. */
  channelId?: string;
};

/** An article in a list with the `plain` layout. `displayMode` selects the size and position of its image. */
export function ArticleItem({
  article,
  displayMode = article.displayMode,
  hasFooter = true,
  testIdScreenName,
  canPlay,
  channelId,
  ...commonProps
}: Props) {
  const { title, video, tags } = article;
  const publishTime = useTimeAgo(article.publishTime);
  const footer = hasFooter
    ? {
        mainCategory: article.mainCategory,
        publishTime,
        isSponsored: article.isSponsored,
        isFeatured: article.isFeatured,
      }
    : undefined;
  const item = {
    ...commonProps,
    title,
    footer,
    isPhotoStory: isPhotoStory(article),
    imageCount: article.imageCount,
    video,
  };

  if (displayMode === ArticleDisplayMode.BIG_IMAGE) {
    const imageUri = getLargeImageUrl(article);
    return video && !item.isPhotoStory && canPlay !== undefined ? (
      <VideoBigImageListItem
        {...commonProps}
        title={title}
        footer={footer}
        video={video}
        imageUri={imageUri}
        canPlay={canPlay}
        customParams={getVideoTrackingParams({ ...article, channelId, videoId: video.videoId })}
      />
    ) : (
      <BigImageListItem {...item} imageUri={imageUri} />
    );
  }
  if (displayMode === ArticleDisplayMode.THREE_IMAGE) {
    return <ThreeImageListItem {...item} imageUris={getThumbnailUrls(article)} />;
  }
  return (
    <NormalImageListItem
      {...item}
      footer={footer && { ...footer, tags }}
      imageUri={getSmallImageUrl(article)}
      isImageRight={displayMode === 'rightImage'}
      testIdScreenName={testIdScreenName}
    />
  );
}
