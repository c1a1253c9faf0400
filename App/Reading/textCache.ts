import type { OrderedMap } from 'immutable';
import { timeSince } from '@/Platform/timeSince';

/** A text that was requested since the app was launched. */
export type CachedText<Detail> = {
  detail?: Detail;
  /** When `detail` was loaded. Unix time in milliseconds. */
  loadedAt?: number;
  fetching: boolean;
  error: string | null;
};

/** In milliseconds. Older texts are refetched, because they may have been corrected on the server. */
const MAX_AGE = 5 * 60_000;

/**
 * Whether the text is too old, so that a page refetches it when the page opens. The cached text is shown
 * until the response arrives. Pages that are already open don't refetch.
 */
export const isStale = ({ loadedAt = 0 }: Pick<CachedText<unknown>, 'loadedAt'> = {}) =>
  timeSince(loadedAt) > MAX_AGE;

type Texts<Text> = OrderedMap<string, Text>;
type ArticlePayload<Fields = object> = Fields & { articleId: string };

/**
 * The maximum number of complete texts in the cache, per type of text. Lists are not affected, as they
 * store their own summaries.
 */
const MAX_TEXTS = 15;

/**
 * Creates the reducers for texts in the store, keyed by article id. `initialText` is the state before the
 * first request.
 */
export const createTextCache = <Text extends CachedText<unknown>>(initialText: Text) => ({
  request: (texts: Texts<Text>, { articleId }: ArticlePayload) =>
    texts.update(articleId, initialText, (text) => ({ ...text, fetching: true, error: null })),
  /** If the cache is full, removes the oldest texts. Texts that are being fetched or failed to load stay. */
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
