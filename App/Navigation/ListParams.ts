/** The kind of a list: what is asked for, where its ads stand, how it is reported. */
export const ListType = {
  CATEGORY_ARTICLE: 'categoryArticle',
  HOT_ARTICLE: 'hotArticle',
  RECOMMEND: 'recommend',
  ISSUE: 'issue',
  ISSUE_BLOCK: 'issueBlock',
  ISSUE_MORE: 'issueMore',
  BOOKMARK_ARTICLE: 'bookmarkArticle',
  VIDEO: 'video',
  CATEGORIZED_VIDEO: 'categorizedVideo',
  OTT_VIDEO: 'ottVideo',
  VX_GUEST: 'vxGuest',
  VX_FOLLOW: 'vxFollow',
  VX_FAN: 'vxFan',
  VX_HOT_COMMENT: 'vxHotComment',
} as const;
export type ListType = (typeof ListType)[keyof typeof ListType];

/** What names a list: screens, workers and the article page speak of lists in these words. */
export type ListParams = {
  listType: ListType;
  categoryId?: string;
  issueId?: string | number;
  /** The block of an issue, by its place or by its id. */
  blockIndex?: number;
  blockId?: string | number;
};
