/** The types of lists, see `listKinds`. */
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
  /** The app inserts the following types between the server's entries. */
  AD: 'ad',
  PROMOTION_ENTRANCE: 'promotionEntrance',
  HOT_COMMENT: 'hotComment',
  HOT_SPOT: 'hotSpot',
} as const;

/** Display modes of the API. Any other value is shown as a small image. */
export const ArticleDisplayMode = {
  SMALL_IMAGE: 'small_image',
  BIG_IMAGE: 'big_image',
  THREE_IMAGE: 'three_images',
} as const;

export const ArticleContentType = { PHOTOSTORY: 'photostory', ARTICLE: 'article' } as const;

/** The category id of the shopping guide. */
export const SHOPPING_GUIDE_CATEGORY = '442';

/** Tap targets and card layouts in analytics events. */
export const ListItemPressType = {
  Image: 'Image',
  Text: 'Text',
  BigImage: 'BigImage',
  NormalImage: 'NormalImage',
  ThreeImage: 'ThreeImage',
  VideoBigImage: 'VideoBigImage',
} as const;
