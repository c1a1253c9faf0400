import type { OrderedMap } from 'immutable';
import { timeSince } from '@/Platform/timeSince';

/** A text of this run, as far as it has come. */
export type CachedText<Detail> = {
  detail?: Detail;
  /** When it did. */
  loadedAt?: number;
  fetching: boolean;
  error: string | null;
};

/** In milliseconds. What came earlier may have been corrected since. */
const MAX_AGE = 5 * 60_000;

/**
 * Whether a page that opens asks for its text again. The old one stands until the new one is there, and who turns
 * back to a page that is still open finds it as he left it.
 */
export const isStale = ({ loadedAt = 0 }: Pick<CachedText<unknown>, 'loadedAt'> = {}) =>
  timeSince(loadedAt) > MAX_AGE;

type Texts<Text> = OrderedMap<string, Text>;
type ArticlePayload<Fields = object> = Fields & { articleId: string };

/** So many whole texts of a kind are kept; lists keep their own summaries. */
const MAX_TEXTS = 15;

/** How a slice holds the texts of a kind, by their ids. `blank` is one of which nothing is known. */
export const createTextCache = <Text extends CachedText<unknown>>(initialText: Text) => ({
  request: (texts: Texts<Text>, { articleId }: ArticlePayload) =>
    texts.update(articleId, initialText, (text) => ({ ...text, fetching: true, error: null })),
  /** Once the room is full, only those stay that have come last, with what is under way and what did not come. */
  success(texts: Texts<Text>, { articleId, detail }: ArticlePayload<Pick<Text, 'detail'>>) {
    const text = {
      ...texts.get(articleId, initialText),
      detail,
      loadedAt: Date.now(),
      fetching: false,
    };
    const all = texts.delete(articleId).set(articleId, text);
    const newest = all.filter((one) => one.detail !== undefined).takeLast(MAX_TEXTS);
    if (newest.size < MAX_TEXTS) return all;
    return all.filter(
      ({ fetching, detail, error }, id) =>
        fetching || newest.has(id) || (detail === undefined && error !== null),
    );
  },
  failure: (texts: Texts<Text>, { articleId, error }: ArticlePayload<{ error: string }>) =>
    texts.update(articleId, initialText, (text) => ({ ...text, fetching: false, error })),
});
