import { fields, flag, id, list, number, optional, type Parser, text } from '@/Backend/parsers';
import { getSizedImageUrl, type Media } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';

const parseTag = fields({ tagName: text, tagId: optional(id, '') });
/** An empty one must not hide the article's own picture. */
const parseAddress = optional(id, null);
const parseThumbnails = optional(
  fields({ defaultQuality: parseAddress, highQuality: parseAddress }),
  null,
);

const parseVideoFields = fields({
  type: text,
  videoId: id,
  playerId: optional(text, null),
  duration: optional(number, 0),
  thumbnail: parseAddress,
  thumbnails: parseThumbnails,
});
/** A video as lists and articles carry it. */
export type Video = Parser.Output<typeof parseVideoFields>;

/** An empty one must not hide the main picture, which stands in for it. */
const parseOriginalImage: Parser<Media | null> = (value) => {
  const picture = parseMedia(value);
  return getSizedImageUrl(picture, 'small') ? picture : null;
};

const parseSummary = fields({
  articleId: id,
  title: optional(text, ''),
  publishTime: optional(number, null),
  mainCategory: optional(text, ''),
  mainCategoryId: optional(text, ''),
  isSponsored: optional(flag, false),
  isFeatured: optional(flag, false),
  contentType: optional(text, ''),
  displayMode: optional(text, ''),
  mainImage: parseMedia,
  originalImage: parseOriginalImage,
  thumbnails: optional(list(parseMedia), []),
  imageCount: optional(number, 0),
  tags: optional(list(parseTag), []),
  authors: optional(list(fields({ publishName: text })), []),
  // A feed writes "none" as null or as an empty object.
  video: optional(parseVideoFields, null),
});
export const parseVideo: Parser<Video> = parseVideoFields;

const channel = { videoChannelId: optional(id, '') };
/** A feed names it in the video, the article itself beside it. */
const parseVideoChannel = fields({ ...channel, video: optional(fields(channel), null) });

/** What a list knows of an article. */
export type Article = Parser.Output<typeof parseSummary> & {
  /** The channel of its films, for the ads before them. */
  videoChannelId: string;
};
export const parseArticle: Parser<Article> = (value) => {
  const { videoChannelId, video } = parseVideoChannel(value);
  return {
    ...parseSummary(value),
    videoChannelId: videoChannelId || (video?.videoChannelId ?? ''),
  };
};

/** An issue as a feed announces it. */
export const parseIssue = fields({
  issueId: id,
  title: optional(text, ''),
  publishTime: optional(number, null),
  mainImage: parseMedia,
  zonePublishName: optional(text, ''),
  issueType: optional(fields({ publishName: optional(text, '') }), { publishName: '' }),
  contentType: optional(text, ''),
  tags: optional(list(parseTag), []),
  isSponsored: optional(flag, false),
  isFeatured: optional(flag, false),
});
export type Issue = Parser.Output<typeof parseIssue>;

const parseVideoEntry = fields({ articleId: id, title: optional(text, '') });
/** A video that stands in a list by itself. */
export type ListedVideo = Video & Parser.Output<typeof parseVideoEntry>;
export const parseListedVideo: Parser<ListedVideo> = (value) => ({
  ...parseVideoFields(value),
  ...parseVideoEntry(value),
});
