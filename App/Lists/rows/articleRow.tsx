/*
 * Shows articles in both list layouts and says what opens, what is reported and what is shared
 * when the user acts on one. An article's display mode picks its card, and the big image card
 * gives way to a video card if the article has a video and isn't a photo story. The row itself
 * doesn't navigate or track: its taps go to the callbacks in the shared row props.
 */
import { getArticleUrlById } from '@/Backend/webUrls';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import {
  type Article,
  ArticleDisplayMode,
  getLargeImageUrl,
  getSmallImageUrl,
  getThumbnailUrls,
  isPhotoStory,
  parseArticle,
  SHOPPING_GUIDE_CATEGORY,
} from '@/News';
import { getVideoTrackingParams } from '@/Player';
import { getArticlesFromState } from '../CommonListSelectors';
import { BigImageCard } from '../cards/BigImageCard';
import { SmallImageCard } from '../cards/SmallImageCard';
import { ThreeImageCard } from '../cards/ThreeImageCard';
import { ArticleItem } from '../items/ArticleItem';
import type { RowKind, RowProps } from '../rowKinds';
import { useRowVisibility } from '../visibility';
import { getCardProps } from './getCardProps';
import { VideoCard } from './VideoCard';

export const articleRow: RowKind<'article'> = {
  parse: parseArticle,
  Card: ArticleCard,
  Item: PlainArticleItem,
  getDestination({ data }, list, state) {
    const { articleId } = data;
    // Photo stories have a screen of their own that takes no list, so they leave before the
    // position is looked up.
    if (isPhotoStory(data)) return ['PhotoStoryV2', { articleId }];
    // The user swipes from article to article, so `itemIndex` only counts articles, not other entries.
    const articles = getArticlesFromState(state, list);
    // In a list of an issue, article A and article B, tapping B gives 1, although its row index is
    // 2.
    const itemIndex = articles.findIndex((article) => article.articleId === articleId);
    return ['ArticleDetail', { articleId, listParams: list, itemIndex }];
  },
  getTrackedIds: ({ data: { articleId } }) => ({ articleId }),
  getContentType: ({ data }) => data.contentType,
  getShareContent: ({ data: { articleId, title } }, webHost) => ({
    url: getArticleUrlById(articleId, webHost),
    message: title,
  }),
  getVideo: ({ data }) => data.video,
};

const getFooterProps = (article: Article) => ({
  mainCategory: article.mainCategory,
  tags: article.tags,
  isSponsored: article.isSponsored,
  isFeatured: article.isFeatured,
  isShopArticle: article.mainCategoryId === SHOPPING_GUIDE_CATEGORY,
});

function ArticleCard(row: RowProps<'article'>) {
  const article = row.entry.data;
  const { title, video, displayMode } = article;
  // `useTimeAgo` is a hook, so it runs here, ahead of the branches. Inside a branch, the order of
  // hooks would change with the display mode.
  const card = {
    title,
    isPhotoStory: isPhotoStory(article),
    imageCount: article.imageCount,
    publishTime: useTimeAgo(article.publishTime),
    ...getFooterProps(article),
    ...getCardProps(row),
  };
  if (displayMode === ArticleDisplayMode.BIG_IMAGE) {
    const imageUri = getLargeImageUrl(article);
    return video && !card.isPhotoStory ? (
      <VideoCard
        {...card}
        imageUri={imageUri}
        video={video}
        customParams={getVideoTrackingParams({
          ...article,
          channelId: row.list.channelId,
          videoId: video.videoId,
        })}
        visibility={row.list.visibility}
      />
    ) : (
      <BigImageCard {...card} imageUri={imageUri} />
    );
  }
  if (displayMode === ArticleDisplayMode.THREE_IMAGE) {
    return <ThreeImageCard {...card} imageUris={getThumbnailUrls(article)} video={video} />;
  }
  // A display mode without a branch above ends up here, so the article still gets a card. The
  // image is on the right only for `rightImage`.
  return (
    <SmallImageCard
      {...card}
      imageUri={getSmallImageUrl(article)}
      isImageRight={displayMode === 'rightImage'}
      video={video}
    />
  );
}

function PlainArticleItem(row: RowProps<'article'>) {
  const article = row.entry.data;
  // Articles without a video pass -1, so that they don't re-render when their visibility changes.
  const isVisible =
    useRowVisibility(row.list.visibility, article.video ? row.index : -1) !== undefined;
  const { listIndex, onPressItem } = getCardProps(row);
  return (
    <ArticleItem
      article={article}
      listIndex={listIndex}
      onPressItem={onPressItem}
      canPlay={isVisible}
      channelId={row.list.channelId}
    />
  );
}
