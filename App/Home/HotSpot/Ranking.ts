import { fields, id, list, optional, type Parser, text } from '@/Backend/parsers';

const parseRanking = fields({
  name: optional(text, ''),
  /** Name of the background color of the rank numbers, such as "rankNews-1". */
  colorSchema: optional(text, ''),
  /** The articles, highest rank first. */
  items: optional(list(fields({ id, data: fields({ title: text }) })), []),
  data: optional(fields({ articleId: id }), null),
});
export type Ranking = Parser.Output<typeof parseRanking>;

/** Parses the response with the rankings. The server omits `items` on days without rankings. */
export const parseRankings = fields({ items: optional(list(parseRanking), []) });
