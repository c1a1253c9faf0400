import type { AdConfig } from '@/Backend/DefaultAdConfig';
import type { ApiResponse } from '@/Backend/http';
import type { Parser } from '@/Backend/parsers';
import type { ListParams } from '@/Navigation/ListParams';
import type { ListEntry } from '@/News';
import type { SagaGenerator } from '@/Store/effects';
import { createRegistry } from '@/Store/slot';
import type { ListTrackingConfig } from './ListTracking';

export type { ListParams };

/** The `nextOffset` of the page before; null asks for the first page. */
export type Offset = string | null;

/** Entries of a list, and where those after them begin; null after the last. */
export type ListPage = { items: readonly ListEntry[]; nextOffset: Offset };

/** For answers whose pages are numbered from 1: the offset of a page is its number. */
export const toNumberedPage = (
  items: readonly ListEntry[],
  current: number,
  total: number,
): ListPage => ({ items, nextOffset: current < total ? String(current + 1) : null });

/** All that makes a kind of list. */
export type ListKind = {
  /** Under this key a list of the kind stands in the store; the list type itself when there is but one. */
  getKey?: (params: ListParams) => string;
  /** Asks for a page of such a list. Lists that nobody can ask for are filled by the feature. */
  getPageRequest?: (params: ListParams) => ((offset: Offset) => SagaGenerator<ApiResponse>) | null;
  /** What the answer is when it is no feed of the newsfeed. */
  parsePage?: Parser<ListPage>;
  /** Where its ads stand in the ad configuration: those of all lists when left out, none for null. */
  getAdConfigKey?: ((params: ListParams) => keyof AdConfig) | null;
  /** As the news of a channel when left out, but without those that are reached. */
  trackingConfig?: ListTrackingConfig;
  /** What stands in the place of entries until there are any. */
  skeleton?: readonly { type: string }[];
  /** The first page is there again at the next start, offline too. */
  isPersisted?: boolean;
  /**
   * Holds what the reader has chosen: it goes when he signs out, and shifts when he changes it. It comes anew as
   * far as he has it.
   */
  isPersonal?: boolean;
  /** As the recommendations alone. */
  hasCarousels?: boolean;
};

/**
 * The kinds of lists by their `listType`. The feature that owns a kind brings it where it plugs itself
 * in: `listKinds.add(ListType.ISSUE_MORE, issueMore)`.
 */
export const listKinds = createRegistry<ListKind>();

export function getListKind(listType: string): ListKind {
  const kind = listKinds.get(listType);
  if (!kind) throw new Error(`no feature brings lists of the type "${listType}"`);
  return kind;
}

export const getListKey = (params: ListParams): string =>
  getListKind(params.listType).getKey?.(params) ?? params.listType;
