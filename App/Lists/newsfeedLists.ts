import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { bucketIdSelector } from '@/Backend/AppSelectors';
import { vxNewsfeed } from '@/Backend/clients';
import { select } from '@/Store/effects';
import type { ListKind } from './listKinds';

const ask =
  (feed: Parameters<typeof vxNewsfeed.getCategoryArticles>[0]): ListKind['ask'] =>
  ({ categoryId }) =>
    function* (offset) {
      const bucketId = yield* select(bucketIdSelector);
      return yield* vxNewsfeed.getCategoryArticles(feed, categoryId, offset, bucketId);
    };

export const categoryArticles: ListKind = {
  keyOf: ({ categoryId = '' }) => `categoryArticles-${categoryId}`,
  ask: ask('categoryArticle'),
  ads: ({ categoryId }) => `LIST_CATEGORY_${categoryId}`,
  reports: { category: EVT_CATEGORY.ARTICLE_LIST, idField: 'articleId' },
};

export const hotArticles: ListKind = {
  keyOf: () => 'hotArticles',
  ask: ask('hotArticle'),
  ads: () => 'LIST_HOT',
  reports: { category: EVT_CATEGORY.HOT_ARTICLE_LIST, channel: 'popular', idField: 'itemId' },
  isKept: true,
};

export const recommendations: ListKind = {
  ask: ask('recommend'),
  ads: () => 'LIST_RECOMMEND',
  reports: { category: EVT_CATEGORY.RECOMMEND_LIST, channel: 'recommend', idField: 'itemId' },
  isKept: true,
  hasCarousels: true,
};

export const issues: ListKind = {
  keyOf: () => 'issues',
  ask: ask('issue'),
  ads: null,
  reports: { category: EVT_CATEGORY.ISSUE_LIST, idField: 'issueId' },
  skeleton: Array(3).fill({ type: 'skeletonIssue' }),
};

export const categorizedVideos: ListKind = {
  keyOf: ({ categoryId = '' }) => `categorizedVideos-${categoryId}`,
  ask: ask('categorizedVideo'),
  reports: { category: EVT_CATEGORY.CATEGORIZED_VIDEO_LIST },
};
