/*
 * Describes the lists that load from the newsfeed client. Each definition names its feed through
 * createFeedFetcher and adds its own settings for ads, tracking and storage. Settings left out
 * fall back to the defaults described in ListKind.
 */
import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { bucketIdSelector } from '@/Backend/AppSelectors';
import { vxNewsfeed } from '@/Backend/clients';
import { select } from '@/Store/effects';
import type { ListKind } from './listKinds';

const createFeedFetcher =
  (feed: Parameters<typeof vxNewsfeed.getCategoryArticles>[0]): ListKind['getPageFetcher'] =>
  ({ categoryId }) =>
    function* (offset) {
      // The bucket id is read from the store for each page request, so a changed id takes effect
      // without creating a new fetcher.
      const bucketId = yield* select(bucketIdSelector);
      return yield* vxNewsfeed.getCategoryArticles(feed, categoryId, offset, bucketId);
    };

export const categoryArticles: ListKind = {
  // Each category gets its own key. A missing id gives "categoryArticles-" instead of a key ending
  // in "undefined".
  getKey: ({ categoryId = '' }) => `categoryArticles-${categoryId}`,
  getPageFetcher: createFeedFetcher('categoryArticle'),
  // If the configuration has no slots under this category's key, getAdSlots uses those of
  // LIST_DEFAULT.
  getAdConfigKey: ({ categoryId }) => `LIST_CATEGORY_${categoryId}`,
  trackingConfig: { category: EVT_CATEGORY.ARTICLE_LIST, idField: 'articleId' },
};

export const hotArticles: ListKind = {
  getKey: () => 'hotArticles',
  getPageFetcher: createFeedFetcher('hotArticle'),
  getAdConfigKey: () => 'LIST_HOT',
  trackingConfig: {
    category: EVT_CATEGORY.HOT_ARTICLE_LIST,
    channel: 'popular',
    idField: 'itemId',
  },
  isPersisted: true,
};

/**
 * There is no getKey here, so the listType itself serves as the store key.
 */
export const recommendations: ListKind = {
  getPageFetcher: createFeedFetcher('recommend'),
  getAdConfigKey: () => 'LIST_RECOMMEND',
  trackingConfig: {
    category: EVT_CATEGORY.RECOMMEND_LIST,
    channel: 'recommend',
    idField: 'itemId',
  },
  isPersisted: true,
  hasCarousels: true,
};

export const issues: ListKind = {
  getKey: () => 'issues',
  getPageFetcher: createFeedFetcher('issue'),
  getAdConfigKey: null,
  trackingConfig: { category: EVT_CATEGORY.ISSUE_LIST, idField: 'issueId' },
  skeleton: Array(3).fill({ type: 'skeletonIssue' }),
};

/**
 * Has no ad key of its own and therefore gets the LIST_DEFAULT slots, unlike the issues, where
 * null turns ads off.
 */
export const categorizedVideos: ListKind = {
  getKey: ({ categoryId = '' }) => `categorizedVideos-${categoryId}`,
  getPageFetcher: createFeedFetcher('categorizedVideo'),
  trackingConfig: { category: EVT_CATEGORY.CATEGORIZED_VIDEO_LIST },
};
