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
  /** True if the server sent a `blockType`. Only these blocks are reported to analytics when the user reaches them. */
  hasType: boolean;
};

/** Converts a block of a post, with one image and plain text, to an article block with one paragraph. */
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

const parseDetailFields = fields({
  blocks: optional(list(parsePostBlock), null),
  blockComment: optional(flag, false),
  blockReaction: optional(flag, false),
});

/** A full post. The fields `articleId`, `mainCategory` and `commentUrl` have the same names as in articles. */
export type VxGuestDetail = VxGuest &
  Parser.Output<typeof parseDetailFields> & {
    articleId: string;
    mainCategory: string;
    commentUrl: string;
    /** True if the response contains the text of the post (`blocks`). The list of blocks may be empty. */
    hasDetail: boolean;
  };

const parsePosts = fields({
  result: fields({ list: optional(list(record(unchecked)), []) }),
});

/**
 * Parses a post. Returns null if the post doesn't exist. Uses the requested ID, as the response may contain another ID.
 */
export const parseVxGuestDetail =
  (articleId: string): Parser<VxGuestDetail | null> =>
  (body) => {
    const [post] = parsePosts(body).result.list;
    if (!post) return null;
    const summary = parseVxGuest({ ...post, id: articleId });
    const detail = parseDetailFields(post);
    return {
      ...summary,
      ...detail,
      articleId,
      mainCategory: summary.catName,
      commentUrl: summary.url,
      hasDetail: detail.blocks !== null,
    };
  };

/** Converts a post to the article format that `App/Comments` requires. */
export const convertPostToArticle = ({
  articleId,
  title,
  commentUrl,
  blockComment,
}: VxGuestDetail) => ({
  // The prefix is necessary because an article may have the same ID.
  articleId: `post-${articleId}`,
  serviceId: articleId,
  title,
  commentUrl,
  blockComment,
});
