import { defineSlice } from '@/Store/slice';

/**
 * The latest total counts from the server, keyed by reaction ref (see `getReactionsApiArticleId`) and reaction id.
 */
type State = Readonly<Record<string, Readonly<Record<string, number>>>>;
const INITIAL_STATE: State = {};

/** Ignores a total that is lower than the stored one, because it is probably outdated. */
const storeTotalIfHigher = (
  state: State,
  key: string,
  reactionId: string,
  count: number,
): State => {
  const counts = state[key] ?? {};
  return { ...state, [key]: { ...counts, [reactionId]: Math.max(counts[reactionId] ?? 0, count) } };
};

type ReactionTotals = { key: string; reactions?: readonly { reactionId: string; total: number }[] };

export const ReactionCounts = defineSlice(
  { key: 'reactionCounts', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    updateCount: on(
      (key: string, reactionId: string, count: number) => ({ key, reactionId, count }),
      (state, { key, reactionId, count }) => storeTotalIfHigher(state, key, reactionId, count),
    ),
    updateCounts: on(
      (reactions: readonly ReactionTotals[]) => ({ reactions }),
      (state, { reactions }) =>
        reactions.reduce(
          (all, { key, reactions = [] }) =>
            reactions.reduce(
              (some, { reactionId, total }) => storeTotalIfHigher(some, key, reactionId, total),
              all,
            ),
          state,
        ),
    ),
  }),
);

export const { Actions: ReactionCountsActions } = ReactionCounts;

declare module '@/Store/state' {
  interface StoreState {
    reactionCounts: State;
  }
}
