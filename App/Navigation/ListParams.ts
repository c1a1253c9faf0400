/** What names a list: screens, workers and the article page speak of lists in these words. */
export type ListParams = {
  /** The kind of the list; each has a record in `listKinds` (`App/Lists/listKinds.ts`). */
  listType: string;
  categoryId?: string;
  /** The article that a ranking of hot comments begins with. */
  articleId?: string | number;
  issueId?: string | number;
  /** The block of an issue, by its place or by its id. */
  blockIndex?: number;
  blockId?: string | number;
};
