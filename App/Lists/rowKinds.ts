import type { ReactNode } from 'react';
import type { Destination } from '@/Navigation/actions';
import type { ListParams } from '@/Navigation/ListParams';
import type { EntryData, EntryType, ListEntry, Video } from '@/News';
import { createRegistry } from '@/Store/slot';
import type { StoreState } from '@/Store/state';
import type { OnPressItem } from './cards/cardProps';
import type { TapEvent } from './ListTracking';
import type { VisibilityTracker } from './visibility';

/** What all rows of a list share; it stays the same object while the list lives. */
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

/** All that makes a kind of row. Written with methods, so that each kind may ask for its own entries: it gets no others. */
export interface RowKind<Type extends EntryType = EntryType> {
  /** Checks what an earlier run has stored of an entry; without it nothing of its kind comes back. */
  parse?(data: unknown): EntryData[Type];
  /** Draws an entry in lists of cards. */
  Card(props: RowProps<Type>): ReactNode;
  /** Draws it in plain lists, which leave out what has none. */
  Item?(props: RowProps<Type>): ReactNode;
  /** Where a tap leads. */
  getDestination(entry: ListEntry<Type>, list: ListParams, state: StoreState): Destination;
  /** Under which id it is reported; without one it is not among the entries that a reader reaches. */
  getTrackedIds?(entry: ListEntry<Type>): TrackedIds;
  /** What is told of a tap; as of an article when left out. */
  getTapEvent?(entry: ListEntry<Type>): TapEvent;
  getContentType?(entry: ListEntry<Type>): string;
  /** What the reader shares, and the page that shows it. */
  getShareContent(
    entry: ListEntry<Type>,
    webHost: string | undefined,
  ): { url: string; message: string };
  /** Plays in its place. */
  getVideo?(entry: ListEntry<Type>): Video | null;
}

/** The kinds of rows by the type of their entries: `rowKinds.add(ListItemType.ARTICLE, articleRow)`. */
export const rowKinds = createRegistry<RowKind>();
