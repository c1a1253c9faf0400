/** Identifies a list. Screens, sagas and the article page use the same params. */
export type ListParams = {
  /** A key of `listKinds` (`App/Lists/listKinds.ts`). */
  listType: string;
  categoryId?: string;
  /** Only for the list of hot comments, which opens at this article. */
  articleId?: string | number;
  issueId?: string | number;
  /** Selects a block of the issue, by index or by ID. */
  blockIndex?: number;
  blockId?: string | number;
};
