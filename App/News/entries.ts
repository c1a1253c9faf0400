import type { Article, Issue, ListedVideo } from './Article';
import type { VxGuest } from './VxGuest';

/** The data of list entries by type. Features add their own types with `declare module`. */
export interface EntryData {
  article: Article;
  issue: Issue;
  categorizedVideo: ListedVideo;
  vxGuests: VxGuest;
}
export type EntryType = keyof EntryData;

export type ListEntry<Type extends EntryType = EntryType> = {
  [One in Type]: { type: One; id: string; data: EntryData[One] };
}[Type];

export type ArticleEntry = ListEntry<'article'>;
