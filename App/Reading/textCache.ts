import type { OrderedMap } from 'immutable';
import { millisecondsSince } from '@/Platform/millisecondsSince';

/** A text that the app has requested, with the state of its request. */
export type CachedText<Detail> = {
  detail?: Detail;
  /** When `detail` was loaded. Unix time in milliseconds. */
  loadedAt?: number;
  fetching: boolean;
  error: string | null;
};

/** In milliseconds. The app refetches an older text, because the server may have corrected it. */
const MAX_AGE = 5 * 60_000;

/**
 * Whether a page must refetch the text when the page opens. The page shows the cached text until the response
 * arrives.
 */
export const isTextStale = ({ loadedAt = 0 }: Pick<CachedText<unknown>, 'loadedAt'> = {}) =>
  millisecondsSince(loadedAt) > MAX_AGE;

type Texts<Text> = OrderedMap<string, Text>;
type ArticlePayload<Fields = object> = Fields & { articleId: string };

/** The maximum number of loaded texts in the cache, for each type of text. */
const MAX_TEXTS = 15;

/**
 * Creates the reducers for texts in the store, keyed by article id. `initialText` is the state before the
 * first request.
 */
export const createTextCache = <Text extends CachedText<unknown>>(initialText: Text) => ({
  request: (texts: Texts<Text>, { articleId }: ArticlePayload) =>
    texts.update(articleId, initialText, (text) => ({ ...text, fetching: true, error: null })),
  /** Stores a loaded text. Removes the oldest loaded texts if the cache is full. */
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
