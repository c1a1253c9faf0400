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
import { parseOldPhoto, parseOldSummary } from './oldStoryFormat';

/** Parses an article that is linked on the last page of a photo story. */
const parseRelatedArticle: Parser<Article> = (value) =>
  parseOldSummary(fields({ data: unchecked })(value).data || value);

const parseDetailFields = fields({
  lastModifyTime: optional(number, null),
  canonicalUrl: optional(text, ''),
  detailPageTopDisplay: optional(text, ''),
  teaser: optional(list(text), []),
  /** Invalid blocks become `null`. They stay in the list, as analytics events contain the position of each block. */
  blocks: optional(list(optional(parseBlock, null)), null),
  categories: optional(list(text), []),
  blockAd: optional(flag, false),
  blockComment: optional(flag, false),
  blockReaction: optional(flag, false),
  relatedArticles: optional(list(parseRelatedArticle), []),
  photostory: optional(list(parseOldPhoto), []),
  socialReactions: optional(
    list(fields({ reactionId: text, totalCount: optional(number, 0) })),
    [],
  ),
});
const parseAd = fields({
  ad: optional(fields({ footnote: optional(flag, false) }), { footnote: false }),
});

/** The full article. Articles in lists only have the fields of `Article`. */
export type ArticleDetail = Article &
  Parser.Output<typeof parseDetailFields> & {
    /** True if the response contains the text of the article (`blocks`). The list of blocks may be empty. */
    hasDetail: boolean;
    /** Whether the sponsor's message is added when the user shares the article. */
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
