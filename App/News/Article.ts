import {
  anything,
  fields,
  flag,
  id,
  list,
  number,
  optional,
  type Read,
  text,
} from '@/Backend/read';
import { readMedia } from '@/Components/Pictures/readMedia';

const readTag = fields({ tagName: text });
/** An empty one must not hide the article's own picture. */
const readAddress = optional(id, null);
const readThumbnails = optional(
  fields({ defaultQuality: readAddress, highQuality: readAddress }),
  null,
);

const readVideoFields = fields({
  type: text,
  videoId: id,
  playerId: optional(text, null),
  duration: optional(number, 0),
  thumbnail: readAddress,
  thumbnails: readThumbnails,
});
/** A video as lists and articles carry it. */
export type Video = Read.Of<typeof readVideoFields>;

const readSummary = fields({
  articleId: id,
  title: optional(text, ''),
  publishTime: optional(number, null),
  mainCategory: optional(text, ''),
  mainCategoryId: optional(text, ''),
  isSponsored: optional(flag, false),
  isFeatured: optional(flag, false),
  contentType: optional(text, ''),
  displayMode: optional(text, ''),
  mainImage: readMedia,
  originalImage: optional(readMedia, null),
  thumbnails: optional(list(readMedia), []),
  imageCount: optional(number, 0),
  tags: optional(list(readTag), []),
  authors: optional(list(fields({ publishName: text })), []),
  // A feed writes "none" as null or as an empty object.
  video: optional(readVideoFields, null),
});
/** What a list knows of an article. */
export type Article = Read.Of<typeof readSummary>;
export const readArticle: Read<Article> = readSummary;

const readDetailFields = fields({
  lastModifyTime: optional(number, null),
  canonicalUrl: optional(text, ''),
  detailPageTopDisplay: optional(text, ''),
  teaser: optional(list(anything), []),
  blocks: optional(list(anything), null),
  relatedArticles: optional(list(anything), []),
  categories: optional(list(anything), []),
  videoChannelId: optional(text, ''),
  blockAd: optional(flag, false),
  blockComment: optional(flag, false),
  blockReaction: optional(flag, false),
  socialReactions: optional(
    list(fields({ reactionId: text, totalCount: optional(number, 0) })),
    [],
  ),
});
const readAd = fields({
  ad: optional(fields({ footnote: optional(flag, false) }), { footnote: false }),
});

/** The whole article, as the reader sees it on its page. */
export type ArticleDetail = Article &
  Read.Of<typeof readDetailFields> & {
    /** The server sent a text, be it an empty one. */
    hasDetail: boolean;
    /** The sponsor's message goes with the article when it is shared. */
    hasFootnote: boolean;
  };

export const readArticleDetail = (value: unknown): ArticleDetail => {
  const detail = readDetailFields(value);
  return {
    ...readSummary(value),
    ...detail,
    hasDetail: detail.blocks !== null,
    hasFootnote: readAd(value).ad.footnote,
  };
};

/** An issue as a feed announces it. */
export const readIssue = fields({
  issueId: id,
  title: optional(text, ''),
  publishTime: optional(number, null),
  mainImage: readMedia,
  zonePublishName: optional(text, ''),
  issueType: optional(fields({ publishName: optional(text, '') }), { publishName: '' }),
  contentType: optional(text, ''),
  tags: optional(list(readTag), []),
  isSponsored: optional(flag, false),
  isFeatured: optional(flag, false),
});
export type Issue = Read.Of<typeof readIssue>;

const readVideoEntry = fields({ articleId: id, title: optional(text, '') });
/** A video that stands in a list by itself. */
export type ListedVideo = Video & Read.Of<typeof readVideoEntry>;
export const readListedVideo: Read<ListedVideo> = (value) => ({
  ...readVideoFields(value),
  ...readVideoEntry(value),
});
