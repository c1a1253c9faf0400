/*
 * Defines how the bookmark list loads and reads its pages. The fetcher gets an offset, null for
 * the first page, and `parsePage` turns the response into entries and the next offset. Loading the
 * first page also refreshes the IDs in the bookmark slice.
 */
import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { vxkMemberApi } from '@/Backend/clients';
import { fields, list, number, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import type { ListKind } from '@/Lists';
import { handleVxGuestData, type ListEntry, parseArticleEntry } from '@/News';
import { put } from '@/Store/effects';
import { BookmarkActions } from './BookmarkRedux';

/** Parsers of bookmarked items, keyed by `vxktype`, the item type of the API. */
const itemParsers = new Map<number, Parser<ListEntry>>([
  [1, parseArticleEntry],
  [2, handleVxGuestData],
]);

/**
 * Reads the type first, because it decides which parser reads `data`. Type 1 goes to
 * `parseArticleEntry`, while type 3 has no parser and throws a `ParseError`.
 */
function parseBookmark(item: unknown): ListEntry {
  const { vxktype } = fields({ vxktype: number })(item);
  const data = itemParsers.get(vxktype);
  if (!data) throw new ParseError(`is of the unknown type ${vxktype}`);
  return fields({ data })(item).data;
}

const parseBookmarks = fields({
  result: fields({
    items: optional(list(parseBookmark), []),
    nextOffset: optional(text, null),
  }),
});

export const bookmarkList: ListKind = {
  getKey: () => 'bookmarkArticles',
  isPersonal: true,
  getPageFetcher: () =>
    function* (offset) {
      // The response lacks the bookmark IDs, so refresh them with a separate request.
      if (offset === null) yield* put(BookmarkActions.getBookmarkArticleIds());
      return yield* vxkMemberApi.getBookmark(offset);
    },
  parsePage(body) {
    const { items, nextOffset } = parseBookmarks(body).result;
    // An empty offset becomes null too, so the list has one value for "no next page".
    return { items, nextOffset: nextOffset || null };
  },
  trackingConfig: {
    category: EVT_CATEGORY.BOOKMARK_LIST,
    suffix: '',
    channel: null,
    idField: 'articleId',
  },
};
