import { fields, list, number, record, text } from '@/Backend/parsers';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { shouldPatch } from './ReactionRules';

/** `count`: how often the user gave the reaction. `totalCount`: how often all users gave it. */
type ReactionEntry = {
  reactionId: string;
  count: number;
  totalCount: number;
  /** The part of `count` that the server has not confirmed. */
  pendingIncrement: number;
};

/** Returns the reaction ref, which identifies an article in the reactions API. */
export const getReactionsApiArticleId = (articleId: string) => `article/${articleId}`;

export type ReactionConfig = {
  /** `single`: there is one reaction. `multiplePick1`: the user can choose one of several. */
  mode: string;
  allowedReactions: readonly {
    reactionId: string;
    imgBeforeReactionUrl: string;
    imgAfterReactionUrls: string;
  }[];
  isRevocable: boolean;
  upperLimitPerReaction: number;
  ctaMessage?: string;
  imgDefaultReactionUrl?: string;
};

type Entries = readonly ReactionEntry[];
/** New counts for a reaction. Missing numbers count as 0. */
export type ReactionUpdate = Pick<ReactionEntry, 'reactionId'> & Partial<ReactionEntry>;

const ReactionsRecord = defineRecord('ReactionsStateRecord', {
  isLoadingMyReactions: false,
  /** The reactions to each article or post. Keys: see `getReactionsApiArticleId`. */
  myReactions: {} as Readonly<Record<string, readonly ReactionUpdate[]>>,
  /** By app id: articles and users' posts have different configs. Without a config, reactions are hidden. */
  configs: {} as Readonly<Record<string, ReactionConfig>>,
});

const INITIAL_STATE = ReactionsRecord();
type State = typeof INITIAL_STATE;

const emptyCounts = { count: 0, totalCount: 0, pendingIncrement: 0 };

/** Updates the entry of a reaction. Appends the entry if it doesn't exist. */
const upsertEntry = (
  entries: Entries,
  reactionId: string,
  change: (entry: ReactionEntry) => Partial<ReactionEntry>,
): Entries => {
  const exists = entries.some((entry) => entry.reactionId === reactionId);
  const all = exists ? entries : [...entries, { ...emptyCounts, reactionId }];
  return all.map((entry) =>
    entry.reactionId === reactionId ? { ...entry, ...change(entry) } : entry,
  );
};

const resetOwnReaction = (entry: ReactionEntry): ReactionEntry => ({
  ...entry,
  count: 0,
  totalCount: Math.max(0, entry.totalCount - entry.count),
  pendingIncrement: 0,
});

function updateEntries(state: State, refId: string, change: (entries: Entries) => Entries) {
  const stored = state.myReactions[refId] ?? [];
  const entries = change(stored.map((entry) => ({ ...emptyCounts, ...entry })));
  if (entries.length === 0) return state;
  return state.set('myReactions', { ...state.myReactions, [refId]: entries });
}

const updateExistingEntry =
  (change: (entry: ReactionEntry) => ReactionEntry) =>
  (state: State, { refId, reactionId }: { refId: string; reactionId: string }) =>
    updateEntries(state, refId, (entries) =>
      entries.map((entry) => (entry.reactionId === reactionId ? change(entry) : entry)),
    );

/** Leaves out the total counts, because the server sends them with each article. */
const getReactionsToStore = (all: State['myReactions']): State['myReactions'] =>
  Object.fromEntries(
    Object.entries(all).flatMap(([refId, entries]) => {
      const own = entries.flatMap(({ reactionId, count = 0 }) =>
        count > 0 ? [{ reactionId, count }] : [],
      );
      return own.length ? [[refId, own]] : [];
    }),
  );

const parseStoredReactions = record(list(fields({ reactionId: text, count: number })));

const resetOwnReactionCounts = (state: State) =>
  state.set(
    'myReactions',
    Object.fromEntries(
      Object.entries(state.myReactions).map(([refId, entries]) => [
        refId,
        entries.map((entry) => ({ ...entry, count: 0 })),
      ]),
    ),
  );

/** Stores the user's count of one reaction. If this reaction is already stored, resets the other counts. */
function setOwnReaction(
  entries: Entries,
  { reactionId, count = 0, ...update }: ReactionUpdate,
): Entries {
  const exists = entries.some((entry) => entry.reactionId === reactionId);
  const others = exists ? entries.map((entry) => ({ ...entry, count: 0 })) : entries;
  return upsertEntry(others, reactionId, () => ({ ...(exists ? {} : update), count }));
}

const toReactionPayload = (refId: string, reactionId: string) => ({ refId, reactionId });
const confirmReaction = updateExistingEntry((entry) => ({ ...entry, pendingIncrement: 0 }));

type Addition = {
  appId: string;
  refId: string;
  reactionId: string;
  increment: number;
  /** The total that was shown before the tap. */
  rawTotalCount: number;
  /** The user's previous reaction. */
  recentReactionId?: string;
};

export const Reactions = defineSlice(
  {
    key: 'reactions',
    initial: INITIAL_STATE,
    stored: {
      transient: ['isLoadingMyReactions'],
      write: (state) => state.set('myReactions', getReactionsToStore(state.myReactions)),
      read: (state) => state.update('myReactions', parseStoredReactions),
    },
    resetOn: 'anyLogout',
    afterLogout: resetOwnReactionCounts,
  },
  (on, sets) => ({
    loadReactionConfigsRequest: on(),
    loadReactionConfigsSuccess: sets('configs'),
    /** Updates the counts without waiting for the response. */
    addReactionRequest: on(
      (addition: Addition) => addition,
      (state, { appId, refId, reactionId, increment, rawTotalCount, recentReactionId }) =>
        updateEntries(state, refId, (entries) => {
          const isPatch = shouldPatch(state.configs[appId]?.mode ?? '', recentReactionId);
          const others = isPatch
            ? entries.map((entry) =>
                entry.reactionId !== reactionId && entry.count > 0
                  ? resetOwnReaction(entry)
                  : entry,
              )
            : entries;
          return upsertEntry(others, reactionId, ({ count, totalCount, pendingIncrement }) => {
            const isFirst = isPatch || count === 0;
            return {
              count: isFirst ? increment : count + increment,
              totalCount: Math.max(rawTotalCount, totalCount) + increment,
              pendingIncrement: isFirst ? increment : pendingIncrement + increment,
            };
          });
        }),
    ),
    addReactionSuccess: on(toReactionPayload, confirmReaction),
    patchReactionSuccess: on(toReactionPayload, confirmReaction),
    patchReactionFailure: on(toReactionPayload),
    /** Stores the total counts from an article's response. */
    updateArticleReactionTotalCount: on(
      (refId: string, reactions: readonly ReactionUpdate[]) => ({ refId, reactions }),
      (state, { refId, reactions }) =>
        updateEntries(state, refId, (entries) =>
          reactions.reduce<Entries>(
            (all, { reactionId, totalCount = 0 }) =>
              upsertEntry(all, reactionId, () => ({ totalCount })),
            entries.map((entry) => ({ ...entry, totalCount: 0 })),
          ),
        ),
    ),
    revokeReactionRequest: on((appId: string, refId: string, reactionId: string) => ({
      appId,
      refId,
      reactionId,
    })),
    revokeReactionSuccess: on(toReactionPayload, updateExistingEntry(resetOwnReaction)),
    loadMyReactionsRequest: on(undefined, (state) => state.set('isLoadingMyReactions', true)),
    loadMyReactionsSuccess: on(
      (reactions: Readonly<Record<string, readonly ReactionUpdate[]>>) => ({ reactions }),
      (state, { reactions }) =>
        Object.entries(reactions)
          .reduce(
            (all, [refId, updates]) =>
              updateEntries(all, refId, (entries) =>
                updates.reduce<Entries>(setOwnReaction, entries),
              ),
            resetOwnReactionCounts(state),
          )
          .set('isLoadingMyReactions', false),
    ),
  }),
);

export const { Actions: ReactionActions } = Reactions;

declare module '@/Store/state' {
  interface StoreState {
    reactions: State;
  }
}
