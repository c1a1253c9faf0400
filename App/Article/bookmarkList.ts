import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { fields, list, number, optional, text, Unreadable } from '@/Backend/read';
import { VxkMemberApi } from '@/Backend/VxkMemberApi';
import type { ListKind } from '@/Lists';
import { type ListEntry, ListItemType, readArticle } from '@/News';
import { put } from '@/Store/effects';
import { BookmarkActions } from './BookmarkRedux';

export const vxkMemberApi = VxkMemberApi.create();

/** The server also lists posts of the guest columns, which have no rows yet. */
const BookmarkItemType = { ARTICLE: 1 };

function readBookmark(item: unknown): ListEntry {
  if (fields({ vxktype: number })(item).vxktype !== BookmarkItemType.ARTICLE) {
    throw new Unreadable('is no article');
  }
  const { data } = fields({ data: readArticle })(item);
  return { type: ListItemType.ARTICLE, id: data.articleId, data };
}

const readBookmarks = fields({
  result: fields({
    items: optional(list(readBookmark), []),
    nextOffset: optional(text, null),
  }),
});

/** What the member has kept for later. */
export const bookmarks: ListKind = {
  keyOf: () => 'bookmarkArticles',
  isOwn: true,
  ask: () =>
    function* (offset) {
      // Both tell of the same shelf: whoever wants the list anew wants the marks on it, too.
      if (offset === null) yield* put(BookmarkActions.getBookmarkArticleIds());
      return yield* vxkMemberApi.getBookmark(offset);
    },
  read(body) {
    const { items, nextOffset } = readBookmarks(body).result;
    return { items, nextOffset: nextOffset || null };
  },
  reports: { category: EVT_CATEGORY.BOOKMARK_LIST, suffix: '' },
};
