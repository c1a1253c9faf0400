import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import type { ListKind } from '@/Lists';

/** What the member has kept for later. */
export const bookmarks: ListKind = {
  keyOf: () => 'bookmarkArticles',
  isOwn: true,
  reports: { category: EVT_CATEGORY.BOOKMARK_LIST, suffix: '' },
};
