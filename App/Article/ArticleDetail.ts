import { anything, fields, flag, list, number, optional, type Read, text } from '@/Backend/read';
import { readBlock } from '@/Blocks';
import { type Article, readArticle } from '@/News';
import { readOldPhoto, readOldSummary } from './oldForm';

/** What the article itself names to read next: photo stories end with it. */
const readNext: Read<Article> = (value) =>
  readOldSummary(fields({ data: anything })(value).data || value);

const readDetailFields = fields({
  lastModifyTime: optional(number, null),
  canonicalUrl: optional(text, ''),
  detailPageTopDisplay: optional(text, ''),
  teaser: optional(list(text), []),
  /** What nothing draws keeps its place: reports count the blocks as the publisher does. */
  blocks: optional(list(optional(readBlock, null)), null),
  categories: optional(list(text), []),
  blockAd: optional(flag, false),
  blockComment: optional(flag, false),
  blockReaction: optional(flag, false),
  relatedArticles: optional(list(readNext), []),
  photostory: optional(list(readOldPhoto), []),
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
    ...readArticle(value),
    ...detail,
    hasDetail: detail.blocks !== null,
    hasFootnote: readAd(value).ad.footnote,
  };
};
