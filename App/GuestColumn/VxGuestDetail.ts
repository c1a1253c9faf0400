import {
  fields,
  flag,
  list,
  optional,
  type Parser,
  record,
  text,
  unchecked,
} from '@/Backend/parsers';
import { type Block, parseBlock } from '@/Blocks';
import type { Media } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { parseVxGuest, type VxGuest } from '@/News';

type PostBlock = {
  block: Block;
  image: Media | null;
  /** The service names its kind; others are no part of what readers are said to have reached. */
  hasType: boolean;
};

/** The service gives a block one picture and plain text: an article's block with one paragraph. */
const parsePostBlock: Parser<PostBlock> = (value) => {
  const { blockType, images, htmlTokens } = fields({
    blockType: optional(text, ''),
    images: parseMedia,
    htmlTokens: optional(text, ''),
  })(value);
  const image = images.cdnUrl ? images : null;
  const paragraphs = htmlTokens ? [[{ type: 'text', content: htmlTokens }]] : [];
  return {
    block: parseBlock({ blockType: 'imgtxt', image, htmlTokens: paragraphs }),
    image,
    hasType: blockType !== '',
  };
};

const parseOwnFields = fields({
  blocks: optional(list(parsePostBlock), null),
  blockComment: optional(flag, false),
  blockReaction: optional(flag, false),
});

/** A whole post, with the names that articles have for the same things. */
export type VxGuestDetail = VxGuest &
  Parser.Output<typeof parseOwnFields> & {
    articleId: string;
    mainCategory: string;
    commentUrl: string;
    /** The service sent a text, be it an empty one. */
    hasDetail: boolean;
  };

const parsePosts = fields({
  result: fields({ list: optional(list(record(unchecked)), []) }),
});

/** The post that was asked for, whatever id it carries itself; null when the service has none. */
export const parseVxGuestDetail =
  (articleId: string): Parser<VxGuestDetail | null> =>
  (body) => {
    const [post] = parsePosts(body).result.list;
    if (!post) return null;
    const listed = parseVxGuest({ ...post, id: articleId });
    const own = parseOwnFields(post);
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
export const getPostCommentArticle = ({
  articleId,
  title,
  commentUrl,
  blockComment,
}: VxGuestDetail) => ({
  articleId: `post-${articleId}`,
  serviceId: articleId,
  title,
  commentUrl,
  blockComment,
});
