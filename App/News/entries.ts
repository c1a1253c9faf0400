import type { Article, Issue, ListedVideo } from './Article';
import type { VxGuest } from './VxGuest';

/** What lists can hold, by the type of the entry. A feature with rows of its own adds to it, as slices add to `StoreState`. */
export interface EntryData {
  article: Article;
  issue: Issue;
  categorizedVideo: ListedVideo;
  vxGuests: VxGuest;
}
export type EntryType = keyof EntryData;

/** One entry of a list, in the server's order. */
export type ListEntry<Type extends EntryType = EntryType> = {
  [One in Type]: { type: One; id: string; data: EntryData[One] };
}[Type];

export type ArticleEntry = ListEntry<'article'>;
