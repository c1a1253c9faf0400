import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { ArticleWithHotComments, HotComment } from './HotComment';

/** The hot comment that the user replies to, and the article whose thread will contain the reply. */
export type HotCommentTarget = HotComment & { articleId: string };

/** The state of the reply bar, which all screens share. */
export type HotCommentAction =
  | { type: 'idle' }
  /** `text`: a restored draft, which the bar puts into its input. */
  | { type: 'reply'; comment: HotCommentTarget; text?: string }
  | { type: 'pendingReply'; comment: HotCommentTarget };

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
    addHotCommentRequest: on((content: string, replyComment: HotCommentTarget) => ({
      content,
      replyComment,
    })),
    setHotCommentAction: sets('hotCommentAction'),
  }),
);

export const { Actions: HotCommentActions } = HotComments;

declare module '@/Store/state' {
  interface StoreState {
    hotComment: typeof INITIAL_STATE;
  }
}
