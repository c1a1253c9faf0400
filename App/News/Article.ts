import { fields, flag, id, list, number, optional, type Read, text } from '@/Backend/read';
import { getPictureUrl, type Media } from '@/Components/Pictures/MediaHelpers';
import { readMedia } from '@/Components/Pictures/readMedia';

const readTag = fields({ tagName: text, tagId: optional(id, '') });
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

/** An empty one must not hide the main picture, which stands in for it. */
const readOriginalImage: Read<Media | null> = (value) => {
  const picture = readMedia(value);
  return getPictureUrl(picture, 'small') ? picture : null;
};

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
  originalImage: readOriginalImage,
  thumbnails: optional(list(readMedia), []),
  imageCount: optional(number, 0),
  tags: optional(list(readTag), []),
  authors: optional(list(fields({ publishName: text })), []),
  // A feed writes "none" as null or as an empty object.
  video: optional(readVideoFields, null),
});
export const readVideo: Read<Video> = readVideoFields;

const channel = { videoChannelId: optional(id, '') };
/** A feed names it in the video, the article itself beside it. */
const readVideoChannel = fields({ ...channel, video: optional(fields(channel), null) });

/** What a list knows of an article. */
export type Article = Read.Of<typeof readSummary> & {
  /** The channel of its films, for the ads before them. */
  videoChannelId: string;
};
export const readArticle: Read<Article> = (value) => {
  const { videoChannelId, video } = readVideoChannel(value);
  return { ...readSummary(value), videoChannelId: videoChannelId || (video?.videoChannelId ?? '') };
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
