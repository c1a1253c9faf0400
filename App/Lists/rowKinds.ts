import type { ReactNode } from 'react';
import type { Destination } from '@/Navigation/actions';
import type { ListParams } from '@/Navigation/ListParams';
import type { EntryData, EntryType, ListEntry, Video } from '@/News';
import { createRegistry } from '@/Store/slot';
import type { StoreState } from '@/Store/state';
import type { OnPressItem } from './cards/cardProps';
import type { TapEvent } from './ListTracking';
import type { VisibilityTracker } from './visibility';

/** Data and callbacks that a list passes to all of its rows. Memoize the object, otherwise all rows re-render. */
export type SharedRowProps = {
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
  list: SharedRowProps;
};

export type TrackedIds = { articleId: string } | { issueId: string };

/**
 * Defines how list entries of one type are rendered, opened and tracked.
 * Declare functions as methods, because TypeScript only lets methods accept a narrower entry type.
 */
export interface RowKind<Type extends EntryType = EntryType> {
  /** Parses the data of an entry that is stored on the device. If undefined, entries of this type are not restored. */
  parse?(data: unknown): EntryData[Type];
  /** Renders an entry in lists with the `cards` layout. */
  Card(props: RowProps<Type>): ReactNode;
  /** Renders an entry in lists with the `plain` layout. If undefined, these lists don't show the entry. */
  Item?(props: RowProps<Type>): ReactNode;
  /** Returns the screen that opens when the user taps the entry. */
  getDestination(entry: ListEntry<Type>, list: ListParams, state: StoreState): Destination;
  /** Returns the id for analytics events. If undefined, the entry sends no Reach event. */
  getTrackedIds?(entry: ListEntry<Type>): TrackedIds;
  /** Returns the analytics event for a tap. Default: the event for articles. */
  getTapEvent?(entry: ListEntry<Type>): TapEvent;
  getContentType?(entry: ListEntry<Type>): string;
  /** Returns the text and the URL to share. */
  getShareContent(
    entry: ListEntry<Type>,
    webHost: string | undefined,
  ): { url: string; message: string };
  /** Returns the video that plays inside the list. */
  getVideo?(entry: ListEntry<Type>): Video | null;
}

/** All kinds of rows by the type of their entries: `rowKinds.add(ListItemType.ARTICLE, articleRow)`. */
export const rowKinds = createRegistry<RowKind>();
