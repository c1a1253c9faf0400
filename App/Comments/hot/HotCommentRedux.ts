/*
 * Keeps two independent things in one record: the articles with hot comments together with their
 * loading flags, and the state of the reply bar. A request clears the error but leaves
 * `promotionEntrances` alone, so articles from an earlier load stay available during a reload and
 * after a failed one. `addHotCommentRequest` has no reducer and changes nothing here; a saga
 * listens for it and sends the reply.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { Draft } from '../DraftRedux';
import type { ArticleWithHotComments, HotComment } from './HotComment';

/** The hot comment that the user replies to, and the article whose thread will contain the reply. */
export type HotCommentTarget = HotComment & { articleId: string };

/** The state of the reply bar, which all screens share. */
type HotCommentAction = { type: 'idle' } | { type: 'reply'; comment: HotCommentTarget };

/**
 * Without `as const`, `type` would widen to `string` and no longer fit `HotCommentAction`.
 */
const idle = { type: 'idle' } as const;

const HotCommentRecord = defineRecord('HotCommentRecord', {
  promotionEntrances: [] as readonly ArticleWithHotComments[],
  hasError: false,
  isFetching: false,
  hotCommentAction: idle as HotCommentAction,
});

const INITIAL_STATE = HotCommentRecord();

export const HotComments = defineSlice(
  {
    key: 'hotComment',
    initial: INITIAL_STATE,
    resetOn: 'ssoLogout',
    // Touches only the reply bar; the articles and loading flags of the given state pass through.
    afterLogout: (state) => state.set('hotCommentAction', idle),
  },
  (on, sets) => ({
    getHotCommentRequest: on(undefined, (state) =>
      state.merge({ isFetching: true, hasError: false }),
    ),
    getHotCommentSuccess: on(
      (entrances: readonly ArticleWithHotComments[]) => ({ entrances }),
      (state, { entrances }) =>
        state.merge({ promotionEntrances: entrances, isFetching: false, hasError: false }),
    ),
    getHotCommentFailure: on(undefined, (state) =>
      state.merge({ isFetching: false, hasError: true }),
    ),
    addHotCommentRequest: on((comment: HotCommentTarget, draft: Draft) => ({ comment, draft })),
    setHotCommentAction: sets('hotCommentAction'),
  }),
);

export const { Actions: HotCommentActions } = HotComments;

/** Opens the reply bar. */
export const startHotReply = (comment: HotCommentTarget) =>
  HotCommentActions.setHotCommentAction({ type: 'reply', comment });

declare module '@/Store/state' {
  interface StoreState {
    /**
     * The property name must equal the slice's `key`, because selectors read `state.hotComment`.
     */
    hotComment: typeof INITIAL_STATE;
  }
}
