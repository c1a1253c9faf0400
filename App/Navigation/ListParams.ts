/** Identifies a list, for screens, sagas and the article page. */
export type ListParams = {
  /** A key of `listKinds` (`App/Lists/listKinds.ts`). */
  listType: string;
  categoryId?: string;
  /** The first article of a hot comment ranking. */
  articleId?: string | number;
  issueId?: string | number;
  /** The block of an issue, by index or by id. */
  blockIndex?: number;
  blockId?: string | number;
};
