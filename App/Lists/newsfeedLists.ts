import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { bucketIdSelector } from '@/Backend/AppSelectors';
import { vxNewsfeed } from '@/Backend/clients';
import { select } from '@/Store/effects';
import type { ListKind } from './listKinds';

const createPageRequest =
  (feed: Parameters<typeof vxNewsfeed.getCategoryArticles>[0]): ListKind['getPageRequest'] =>
  ({ categoryId }) =>
    function* (offset) {
      const bucketId = yield* select(bucketIdSelector);
      return yield* vxNewsfeed.getCategoryArticles(feed, categoryId, offset, bucketId);
    };

export const categoryArticles: ListKind = {
  getKey: ({ categoryId = '' }) => `categoryArticles-${categoryId}`,
  getPageRequest: createPageRequest('categoryArticle'),
  getAdConfigKey: ({ categoryId }) => `LIST_CATEGORY_${categoryId}`,
  trackingConfig: { category: EVT_CATEGORY.ARTICLE_LIST, idField: 'articleId' },
};

export const hotArticles: ListKind = {
  getKey: () => 'hotArticles',
  getPageRequest: createPageRequest('hotArticle'),
  getAdConfigKey: () => 'LIST_HOT',
  trackingConfig: {
    category: EVT_CATEGORY.HOT_ARTICLE_LIST,
    channel: 'popular',
    idField: 'itemId',
  },
  isPersisted: true,
};

export const recommendations: ListKind = {
  getPageRequest: createPageRequest('recommend'),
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
  getPageRequest: createPageRequest('issue'),
  getAdConfigKey: null,
  trackingConfig: { category: EVT_CATEGORY.ISSUE_LIST, idField: 'issueId' },
  skeleton: Array(3).fill({ type: 'skeletonIssue' }),
};

export const categorizedVideos: ListKind = {
  getKey: ({ categoryId = '' }) => `categorizedVideos-${categoryId}`,
  getPageRequest: createPageRequest('categorizedVideo'),
  trackingConfig: { category: EVT_CATEGORY.CATEGORIZED_VIDEO_LIST },
};
