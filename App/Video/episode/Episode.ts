import { fields, flag, id, list, number, optional, type Parser, text } from '@/Backend/parsers';
import { type Block, parseBlock } from '@/Blocks';
import { parseVideo } from '@/News';

const noText = optional(text, '');

const parseRelated = fields({
  articleId: noText,
  title: noText,
  cover: noText,
  category: noText,
  host: noText,
  video_id: noText,
  duration: optional(number, 0),
  publish_start_date: noText,
});
/** An episode that the server recommends below the current episode. */
export type RelatedEpisode = Parser.Output<typeof parseRelated>;

export const parseEpisode = fields({
  articleId: noText,
  title: text,
  mainCategory: noText,
  mainCategoryId: noText,
  video: optional(parseVideo, null),
  videoChannelId: noText,
  host: noText,
  authors: optional(list(fields({ publishName: text })), []),
  teaser: optional(list(text), []),
  blocks: optional(list(parseBlock), [] as Block[]),
  publishTime: optional(number, null),
  lastmodifyTime: optional(number, null),
  isSponsored: optional(flag, false),
  /** Whether the sponsor's message is added when the user shares the episode. */
  hasFootnote: optional(flag, false),
  sectionCategory: optional(fields({ code: noText, color: optional(id, '#000'), title: noText }), {
    code: '',
    color: '#000',
    title: '',
  }),
  sectionCommentHeader: noText,
  sectionRecommendationHeader: noText,
  sectionRecommendation: optional(list(parseRelated), [] as RelatedEpisode[]),
  comment: optional(fields({ categoryId: id, url: noText }), null),
});
/** An episode of a video programme. */
export type Episode = Parser.Output<typeof parseEpisode>;

/** Returns the article to which the comments of an episode belong. Undefined if users can't comment on the episode. */
export const getArticleForComments = ({ articleId, title, comment }: Episode) =>
  articleId && comment
    ? { articleId: `${comment.categoryId}_${articleId}`, title, commentUrl: comment.url }
    : undefined;
