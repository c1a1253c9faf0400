import type { OrderedMap } from 'immutable';

/** A text of this run, as far as it has come. */
export type HeldText<Detail> = { detail?: Detail; fetching: boolean; error: string | null };

type Texts<Text> = OrderedMap<string, Text>;
type Of<Fields = object> = Fields & { articleId: string };

/** So many whole texts of a kind are kept; lists keep their own summaries. */
const KEPT = 15;

/** How a slice holds the texts of a kind, by their ids. `blank` is one of which nothing is known. */
export const holdTexts = <Text extends HeldText<unknown>>(blank: Text) => ({
  request: (texts: Texts<Text>, { articleId }: Of) =>
    texts.update(articleId, blank, (text) => ({ ...text, fetching: true, error: null })),
  /** Once the room is full, only those stay that have come last, with what is under way and what did not come. */
  success(texts: Texts<Text>, { articleId, detail }: Of<Pick<Text, 'detail'>>) {
    const text = { ...texts.get(articleId, blank), detail, fetching: false };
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
