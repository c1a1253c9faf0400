import type { Article, Issue, ListedVideo } from '@/Article';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import type { CarouselKind } from './carousels';

export type ArticleEntry = { type: 'article'; id: string; data: Article };

/** What a list holds, in the server's order. */
export type ListEntry =
  | ArticleEntry
  | { type: 'issue'; id: string; data: Issue }
  | { type: 'categorizedVideo'; id: string; data: ListedVideo };

/** What a list shows: its entries, and what is mixed in between them. */
export type ShownEntry =
  ListEntry | { type: 'ad'; id: string; data: AdSlot } | { type: CarouselKind; id: string };
