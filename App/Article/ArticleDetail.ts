import {
  fields,
  flag,
  list,
  number,
  optional,
  type Parser,
  text,
  unchecked,
} from '@/Backend/parsers';
import { parseBlock } from '@/Blocks';
import { type Article, parseArticle } from '@/News';
import { parseLegacyPhoto, parseLegacySummary } from './legacyPhotoStory';

/** What the article itself names to read next: photo stories end with it. */
const parseRelatedArticle: Parser<Article> = (value) =>
  parseLegacySummary(fields({ data: unchecked })(value).data || value);

const parseDetailFields = fields({
  lastModifyTime: optional(number, null),
  canonicalUrl: optional(text, ''),
  detailPageTopDisplay: optional(text, ''),
  teaser: optional(list(text), []),
  /** What nothing draws keeps its place: reports count the blocks as the publisher does. */
  blocks: optional(list(optional(parseBlock, null)), null),
  categories: optional(list(text), []),
  blockAd: optional(flag, false),
  blockComment: optional(flag, false),
  blockReaction: optional(flag, false),
  relatedArticles: optional(list(parseRelatedArticle), []),
  photostory: optional(list(parseLegacyPhoto), []),
  socialReactions: optional(
    list(fields({ reactionId: text, totalCount: optional(number, 0) })),
    [],
  ),
});
const parseAd = fields({
  ad: optional(fields({ footnote: optional(flag, false) }), { footnote: false }),
});

/** The whole article, as the reader sees it on its page. */
export type ArticleDetail = Article &
  Parser.Output<typeof parseDetailFields> & {
    /** The server sent a text, be it an empty one. */
    hasDetail: boolean;
    /** The sponsor's message goes with the article when it is shared. */
    hasFootnote: boolean;
  };

export const parseArticleDetail = (value: unknown): ArticleDetail => {
  const detail = parseDetailFields(value);
  return {
    ...parseArticle(value),
    ...detail,
    hasDetail: detail.blocks !== null,
    hasFootnote: parseAd(value).ad.footnote,
  };
};
