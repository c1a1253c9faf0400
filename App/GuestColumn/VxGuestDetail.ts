import { anything, fields, flag, list, optional, type Read, record, text } from '@/Backend/read';
import { type Block, readBlock } from '@/Blocks';
import type { Media } from '@/Components/Pictures/MediaHelpers';
import { readMedia } from '@/Components/Pictures/readMedia';
import { readVxGuest, type VxGuest } from '@/News';

type Part = {
  block: Block;
  picture: Media | null;
  /** The service names its kind; others are no part of what readers are said to have reached. */
  isNamed: boolean;
};

/** The service gives a block one picture and plain text: an article's block with one paragraph. */
const readPart: Read<Part> = (value) => {
  const { blockType, images, htmlTokens } = fields({
    blockType: optional(text, ''),
    images: readMedia,
    htmlTokens: optional(text, ''),
  })(value);
  const picture = images.cdnUrl ? images : null;
  const paragraphs = htmlTokens ? [[{ type: 'text', content: htmlTokens }]] : [];
  return {
    block: readBlock({ blockType: 'imgtxt', image: picture, htmlTokens: paragraphs }),
    picture,
    isNamed: blockType !== '',
  };
};

const readOwnFields = fields({
  blocks: optional(list(readPart), null),
  blockComment: optional(flag, false),
  blockReaction: optional(flag, false),
});

/** A whole post, with the names that articles have for the same things. */
export type VxGuestDetail = VxGuest &
  Read.Of<typeof readOwnFields> & {
    articleId: string;
    mainCategory: string;
    commentUrl: string;
    /** The service sent a text, be it an empty one. */
    hasDetail: boolean;
  };

const readPosts = fields({
  result: fields({ list: optional(list(record(anything)), []) }),
});

/** The post that was asked for, whatever id it carries itself; null when the service has none. */
export const readVxGuestDetail =
  (articleId: string): Read<VxGuestDetail | null> =>
  (body) => {
    const [post] = readPosts(body).result.list;
    if (!post) return null;
    const listed = readVxGuest({ ...post, id: articleId });
    const own = readOwnFields(post);
    return {
      ...listed,
      ...own,
      articleId,
      mainCategory: listed.catName,
      commentUrl: listed.url,
      hasDetail: own.blocks !== null,
    };
  };

/** Under which its comments are kept: an article may have the same number. */
export const commentedOf = ({ articleId, title, commentUrl, blockComment }: VxGuestDetail) => ({
  articleId: `post-${articleId}`,
  serviceId: articleId,
  title,
  commentUrl,
  blockComment,
});
