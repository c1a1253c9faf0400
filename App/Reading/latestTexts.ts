import type { Map } from 'immutable';

/** So many whole texts of a kind are kept; lists keep their own summaries. */
const MAX_ARTICLE_COUNT = 15;

/** The texts that have arrived, with the one that has just come in front. */
export const latestFirst = (ids: readonly string[], arrived: string): readonly string[] =>
  [arrived, ...ids.filter((id) => id !== arrived)].slice(0, MAX_ARTICLE_COUNT);

/** Once the room is full, only the latest stay, and those that are still under way. */
export const keepLatest = <Text extends { fetching: boolean }>(
  texts: Map<string, Text>,
  latest: readonly string[],
): Map<string, Text> =>
  latest.length < MAX_ARTICLE_COUNT
    ? texts
    : texts.filter(({ fetching }, id) => fetching || latest.includes(id));
