/** The kinds of lists that several features speak of. */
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

export const ListItemType = {
  ARTICLE: 'article',
  ISSUE: 'issue',
  CATEGORIZED_VIDEO: 'categorizedVideo',
  VIDEO: 'video',
  OTT_VIDEO: 'ottVideo',
  VX_GUEST: 'vxGuests',
  HOT_COMMENT_LIST: 'hotCommentList',
  /** Mixed in between the entries that the server sends. */
  AD: 'ad',
  PROMOTION_ENTRANCE: 'promotionEntrance',
  HOT_COMMENT: 'hotComment',
  HOT_SPOT: 'hotSpot',
} as const;

/** How an article wishes to be drawn; anything else is drawn as a small picture. */
export const ArticleDisplayMode = {
  SMALL_IMAGE: 'small_image',
  BIG_IMAGE: 'big_image',
  THREE_IMAGE: 'three_images',
} as const;

export const ArticleContentType = { PHOTOSTORY: 'photostory', ARTICLE: 'article' } as const;

/** Articles of this category belong to the shopping guide. */
export const SHOPPING_GUIDE_CATEGORY = '442';

/** Where a card was tapped, and what kind of card it was. */
export const ListItemPressType = {
  Image: 'Image',
  Text: 'Text',
  BigImage: 'BigImage',
  NormalImage: 'NormalImage',
  ThreeImage: 'ThreeImage',
  VideoBigImage: 'VideoBigImage',
} as const;
