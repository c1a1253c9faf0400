import { fields, id, list, optional, type Read, text } from '@/Backend/read';

const readRanking = fields({
  name: optional(text, ''),
  /** Names the colour of the numbers. */
  colorSchema: optional(text, ''),
  /** The best-placed article comes first. */
  items: optional(list(fields({ id, data: fields({ title: text }) })), []),
  data: optional(fields({ articleId: id }), null),
});
export type Ranking = Read.Of<typeof readRanking>;

/** A day may have none. */
export const readRankings = fields({ items: optional(list(readRanking), []) });
