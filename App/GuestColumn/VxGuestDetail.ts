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
  /** The server sent a `blockType`. Blocks without one are not reported when the user reaches them. */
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

/** A full post. `articleId`, `mainCategory` and `commentUrl` are named as in articles. */
export type VxGuestDetail = VxGuest &
  Parser.Output<typeof parseDetailFields> & {
    articleId: string;
    mainCategory: string;
    commentUrl: string;
    /** The response contains `blocks`, even if the list is empty. */
    hasDetail: boolean;
  };

const parsePosts = fields({
  result: fields({ list: optional(list(record(unchecked)), []) }),
});

/** Returns null if there is no such post. Keeps the requested ID: the response may have another one. */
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

/** The article ID under which the comments are stored. The prefix keeps it apart from an article with the same ID. */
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
