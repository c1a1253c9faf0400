import { fields, id, list, optional, type Parser, text } from '@/Backend/parsers';

const parseRanking = fields({
  name: optional(text, ''),
  /** Names the colour of the numbers. */
  colorSchema: optional(text, ''),
  /** The best-placed article comes first. */
  items: optional(list(fields({ id, data: fields({ title: text }) })), []),
  data: optional(fields({ articleId: id }), null),
});
export type Ranking = Parser.Output<typeof parseRanking>;

/** A day may have none. */
export const parseRankings = fields({ items: optional(list(parseRanking), []) });
