/*
 * Defines the lists of followed bloggers, fans and posts. For each, a fetcher requests the page at
 * an offset, and `parsePage` turns the response body into items and the offset of the next page.
 * The blogger lists pass on the offset from the server, whereas the posts count numbered pages.
 */
import { AuthActions } from '@/Account';
import { parseResponse } from '@/Backend/client';
import { vxGuestApi } from '@/Backend/clients';
import { fields, list, number, optional, text } from '@/Backend/parsers';
import { VXGUEST_LIST_PAGESIZE } from '@/Backend/VxGuestApi';
import { createListPage, type ListKind } from '@/Lists';
import { handleVxGuestData } from '@/News';
import type { Action } from '@/Store/action';
import { put } from '@/Store/effects';

const parseEntries = optional(list(handleVxGuestData), []);

/**
 * Reads the count separately from the items. A missing count becomes null.
 */
const parseCount = fields({ result: fields({ count: optional(number, null) }) });
const parsePeople = fields({
  result: fields({ items: parseEntries, nextOffset: optional(text, null) }),
});

/** Creates a list of bloggers. Each response contains their total number, which `updateCount` stores. */
const createBloggerListKind = (
  requestPage: typeof vxGuestApi.getFollowList,
  updateCount: (count: number | null) => Action,
): ListKind => ({
  isPersonal: true,
  getAdConfigKey: null,
  getPageFetcher: () =>
    function* (offset) {
      // The response is returned unchanged, as `parsePage` reads the items from it later.
      const response = yield* requestPage(offset);
      const parsed = parseResponse(response, parseCount);
      // If parsing fails, the stored count stays as it is.
      if (parsed.ok) yield* put(updateCount(parsed.data.result.count));
      return response;
    },
  parsePage(body) {
    const { items, nextOffset } = parsePeople(body).result;
    // `||` also turns an empty offset into null, which `??` would keep.
    return { items, nextOffset: nextOffset || null };
  },
});

export const followList = createBloggerListKind(
  vxGuestApi.getFollowList,
  AuthActions.updateFollowCount,
);
export const fanList = createBloggerListKind(vxGuestApi.getFanList, AuthActions.updateFanCount);

/**
 * Without pagination data, the response counts as page 1 of 1.
 */
const noPages = { current: 1, total: 1 };
const parsePosts = fields({
  result: fields({
    list: parseEntries,
    pagination: optional(
      fields({ current: optional(number, 1), total: optional(number, 1) }),
      noPages,
    ),
  }),
});

export const postList: ListKind = {
  getAdConfigKey: null,
  getPageFetcher: () => (offset) => vxGuestApi.getVxGuests(offset ?? undefined),
  parsePage(body) {
    const { list: items, pagination } = parsePosts(body).result;
    // Rounds up, so that a partly filled last page counts: 25 posts at 20 per page make 2 pages.
    const pages = Math.ceil(pagination.total / VXGUEST_LIST_PAGESIZE);
    return createListPage(items, pagination.current, pages);
  },
  skeleton: Array(8).fill({ type: 'skeletonVxGuest' }),
};
