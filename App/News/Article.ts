import { fields, flag, id, list, number, optional, type Parser, text } from '@/Backend/parsers';
import { getSizedImageUrl, type Media } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';

const parseTag = fields({ tagName: text, tagId: optional(id, '') });
/** Returns null for an empty URL, so that the article's image is shown instead. */
const parseImageUrl = optional(id, null);
/** The image fields of a video. All APIs send them in the same format. */
export const videoImageParsers = {
  thumbnail: parseImageUrl,
  thumbnails: optional(fields({ defaultQuality: parseImageUrl, highQuality: parseImageUrl }), null),
};

const parseVideoFields = fields({
  type: text,
  videoId: id,
  playerId: optional(text, null),
  duration: optional(number, 0),
  ...videoImageParsers,
});
/** A video in a list or an article. */
export type Video = Parser.Output<typeof parseVideoFields>;

/** Returns null if the image has no URL, so that the main image is shown instead. */
const parseOriginalImage: Parser<Media | null> = (value) => {
  const image = parseMedia(value);
  return getSizedImageUrl(image, 'small') ? image : null;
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
  // Feeds send null or an empty object if there is no video.
  video: optional(parseVideoFields, null),
});
export const parseVideo: Parser<Video> = parseVideoFields;

const channel = { videoChannelId: optional(id, '') };
/** `videoChannelId` is a field of `video` in feeds, but a field of the article in the article API. */
const parseVideoChannel = fields({ ...channel, video: optional(fields(channel), null) });

/** The data of an article that lists show. Does not include the text of the article. */
export type Article = Parser.Output<typeof parseSummary> & {
  /** Channel of the article's videos, sent with the requests for preroll ads. */
  videoChannelId: string;
};
export const parseArticle: Parser<Article> = (value) => {
  const { videoChannelId, video } = parseVideoChannel(value);
  return {
    ...parseSummary(value),
    videoChannelId: videoChannelId || (video?.videoChannelId ?? ''),
  };
};

/** Parses an issue (a curated collection of articles) in a feed. */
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
/** A list entry that consists of a video. */
export type ListedVideo = Video & Parser.Output<typeof parseVideoEntry>;
export const parseListedVideo: Parser<ListedVideo> = (value) => ({
  ...parseVideoFields(value),
  ...parseVideoEntry(value),
});
