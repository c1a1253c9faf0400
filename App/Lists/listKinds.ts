import type { AdConfig } from '@/Backend/DefaultAdConfig';
import type { ApiResponse } from '@/Backend/http';
import type { Parser } from '@/Backend/parsers';
import type { ListParams } from '@/Navigation/ListParams';
import type { ListEntry } from '@/News';
import type { SagaGenerator } from '@/Store/effects';
import { createRegistry } from '@/Store/slot';
import type { ListTrackingConfig } from './ListTracking';

export type { ListParams };

/** Identifies a page in a request. Null for the first page, otherwise the `nextOffset` of the previous page. */
export type Offset = string | null;

/** `nextOffset` is null on the last page. */
export type ListPage = { items: readonly ListEntry[]; nextOffset: Offset };

/** Creates a `ListPage` for APIs that number their pages from 1. The next page's number becomes `nextOffset`. */
export const createListPage = (
  items: readonly ListEntry[],
  pageNumber: number,
  pageCount: number,
): ListPage => ({ items, nextOffset: pageNumber < pageCount ? String(pageNumber + 1) : null });

/** Defines a kind of list. */
export type ListKind = {
  /** Returns the list's key in the store. Required if several lists have the same `listType`. */
  getKey?: (params: ListParams) => string;
  /**
   * Returns a function that requests a page, or null if the list can't be requested.
   * Not needed if the feature adds the entries itself.
   */
  getPageFetcher?: (params: ListParams) => ((offset: Offset) => SagaGenerator<ApiResponse>) | null;
  /** Parses the response. Default: `parseFeed`. */
  parsePage?: Parser<ListPage>;
  /** Returns the key of the list's ads in the ad configuration. Default: `LIST_DEFAULT`. Null if there are no ads. */
  getAdConfigKey?: ((params: ListParams) => keyof AdConfig) | null;
  /** By default, the list sends no analytics event when an article becomes visible. */
  trackingConfig?: ListTrackingConfig;
  /** Shown until the first entries have loaded. */
  skeleton?: readonly { type: string }[];
  /** If true, the first page is stored on the device. The next app launch can then show it, also offline. */
  isPersisted?: boolean;
  /**
   * Whether the list belongs to the user, for example the bookmarks.
   * - The app deletes personal lists when the user signs out.
   * - A refresh reloads all of their entries, because every change shifts the server's offsets.
   */
  isPersonal?: boolean;
  /** Whether the list contains carousels. Only the recommendations do. */
  hasCarousels?: boolean;
};

/** All kinds of lists by `listType`. Features add theirs: `listKinds.add(ListType.ISSUE_MORE, issueMore)`. */
export const listKinds = createRegistry<ListKind>();

export function getListKind(listType: string): ListKind {
  const kind = listKinds.get(listType);
  if (!kind) throw new Error(`no list kind is registered for the type "${listType}"`);
  return kind;
}

export const getListKey = (params: ListParams): string =>
  getListKind(params.listType).getKey?.(params) ?? params.listType;
