import type { OrderedMap } from 'immutable';
import { timeSince } from '@/Platform/timeSince';

/** A text of this run, as far as it has come. */
export type CachedText<Detail> = {
  detail?: Detail;
  /** When it did. */
  cameAt?: number;
  fetching: boolean;
  error: string | null;
};

/** In milliseconds. What came earlier may have been corrected since. */
const FRESH = 5 * 60_000;

/**
 * Whether a page that opens asks for its text again. The old one stands until the new one is there, and who turns
 * back to a page that is still open finds it as he left it.
 */
export const isStale = ({ cameAt = 0 }: Pick<CachedText<unknown>, 'cameAt'> = {}) =>
  timeSince(cameAt) > FRESH;

type Texts<Text> = OrderedMap<string, Text>;
type Of<Fields = object> = Fields & { articleId: string };

/** So many whole texts of a kind are kept; lists keep their own summaries. */
const KEPT = 15;

/** How a slice holds the texts of a kind, by their ids. `blank` is one of which nothing is known. */
export const createTextCache = <Text extends CachedText<unknown>>(blank: Text) => ({
  request: (texts: Texts<Text>, { articleId }: Of) =>
    texts.update(articleId, blank, (text) => ({ ...text, fetching: true, error: null })),
  /** Once the room is full, only those stay that have come last, with what is under way and what did not come. */
  success(texts: Texts<Text>, { articleId, detail }: Of<Pick<Text, 'detail'>>) {
    const text = { ...texts.get(articleId, blank), detail, cameAt: Date.now(), fetching: false };
    const all = texts.delete(articleId).set(articleId, text);
    const latest = all.filter((one) => one.detail !== undefined).takeLast(KEPT);
    if (latest.size < KEPT) return all;
    return all.filter(
      ({ fetching, detail, error }, id) =>
        fetching || latest.has(id) || (detail === undefined && error !== null),
    );
  },
  failure: (texts: Texts<Text>, { articleId, error }: Of<{ error: string }>) =>
    texts.update(articleId, blank, (text) => ({ ...text, fetching: false, error })),
});
