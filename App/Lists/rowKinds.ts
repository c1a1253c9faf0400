import type { ReactNode } from 'react';
import type { Destination } from '@/Navigation/actions';
import type { ListParams } from '@/Navigation/ListParams';
import type { EntryData, EntryType, ListEntry, Video } from '@/News';
import { createRegistry } from '@/Store/slot';
import type { StoreState } from '@/Store/state';
import type { OnPressItem } from './cards/cardProps';
import type { TapEvent } from './ListTracking';
import type { VisibilityTracker } from './visibility';

/** Shared by all rows of a list. Memoized, so that rows don't re-render. */
export type ListContext = {
  listKey: string;
  layout: 'cards' | 'plain';
  channelId?: string;
  channelName?: string;
  visibility: VisibilityTracker;
  onPress: (entry: ListEntry, index: number, ...tap: Parameters<OnPressItem>) => void;
  onShare: (entry: ListEntry, index: number) => void;
};

export type RowProps<Type extends EntryType = EntryType> = {
  entry: ListEntry<Type>;
  index: number;
  list: ListContext;
};

export type TrackedIds = { articleId: string } | { issueId: string };

/**
 * Defines a kind of row. It has methods instead of function properties, as only methods may accept a narrower entry
 * type.
 */
export interface RowKind<Type extends EntryType = EntryType> {
  /** Parses the data of a stored entry. Without it, entries of this type are not restored. */
  parse?(data: unknown): EntryData[Type];
  /** Renders an entry in lists of cards. */
  Card(props: RowProps<Type>): ReactNode;
  /** Renders an entry in plain lists. Without it, they skip the entry. */
  Item?(props: RowProps<Type>): ReactNode;
  /** The screen that a tap opens. */
  getDestination(entry: ListEntry<Type>, list: ListParams, state: StoreState): Destination;
  /** The id in analytics events. Without it, the entry sends no Reach event. */
  getTrackedIds?(entry: ListEntry<Type>): TrackedIds;
  /** The analytics event for a tap. Default: the event for articles. */
  getTapEvent?(entry: ListEntry<Type>): TapEvent;
  getContentType?(entry: ListEntry<Type>): string;
  /** The text and the URL to share. */
  getShareContent(
    entry: ListEntry<Type>,
    webHost: string | undefined,
  ): { url: string; message: string };
  /** The video that plays inside the list. */
  getVideo?(entry: ListEntry<Type>): Video | null;
}

/** All kinds of rows by the type of their entries: `rowKinds.add(ListItemType.ARTICLE, articleRow)`. */
export const rowKinds = createRegistry<RowKind>();
