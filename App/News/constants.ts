/** The types of lists. `listKinds` defines how the app loads each type. */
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
  /** The server does not send the following types. The app inserts these entries into lists. */
  AD: 'ad',
  PROMOTION_ENTRANCE: 'promotionEntrance',
  HOT_COMMENT: 'hotComment',
  HOT_SPOT: 'hotSpot',
} as const;

/** The display modes of articles in lists. The app shows articles with an unknown mode as `SMALL_IMAGE`. */
export const ArticleDisplayMode = {
  SMALL_IMAGE: 'small_image',
  BIG_IMAGE: 'big_image',
  THREE_IMAGE: 'three_images',
} as const;

export const ArticleContentType = { PHOTOSTORY: 'photostory', ARTICLE: 'article' } as const;

/** The category ID of the shopping guide. */
export const SHOPPING_GUIDE_CATEGORY = '442';

/** The parts of a list item that the user can tap, for analytics events. */
export const ListItemPressType = {
  Image: 'Image',
  Text: 'Text',
  BigImage: 'BigImage',
  NormalImage: 'NormalImage',
  ThreeImage: 'ThreeImage',
  VideoBigImage: 'VideoBigImage',
} as const;
