import { getSignInOwner } from '@/Account';
import type { Action } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import type { CommentDraft } from './ArticleDetailAction';
import {
  type Draft,
  DraftActions,
  type DraftField,
  HOT_COMMENT_FIELD,
  type StoredDraft,
} from './DraftRedux';
import type { HotCommentTarget } from './hot/HotCommentRedux';

/** The account under which what somebody wrote waits for him. */
export const getDraftOwner = (state: StoreState) => getSignInOwner('sso', state) ?? '';

/** A field in which he writes, or wrote until he signed out. */
export const getDraftField = (state: StoreState, owner: string, fieldId: string): DraftField => ({
  owner,
  fieldId,
  isSignedOut: owner !== getDraftOwner(state),
});

const getDraftsInField = (state: StoreState, fieldId: string, status: StoredDraft['status']) => {
  const owner = getDraftOwner(state);
  return state.drafts.entries.filter(
    (entry) => entry.status === status && entry.owner === owner && entry.fieldId === fieldId,
  );
};

/** What others will read below an article, and is on its way there. */
export const getSendingDraft = (state: StoreState, articleId: string): CommentDraft | undefined =>
  getDraftsInField(state, articleId, 'sending')
    .map(({ draft }) => draft)
    .find((draft) => draft.type === 'comment' || draft.type === 'reply');

/**
 * What comes back with a press below an article. By the field that is a comment, or an answer that was sent; by the
 * buttons at a comment it is what he began there.
 */
export function getSavedDraft(
  state: StoreState,
  articleId: string,
  purpose: CommentDraft = { type: 'comment' },
): CommentDraft | undefined {
  const found = getDraftsInField(state, articleId, 'saved').find(({ draft, sentAfter }) =>
    purpose.type === 'comment'
      ? draft.type === 'comment' || (draft.type === 'reply' && sentAfter !== undefined)
      : draft.type === purpose.type && draft.comment.id === purpose.comment.id,
  );
  return found?.draft.type === 'hotReply' ? undefined : found?.draft;
}

/**
 * Hot comments come and go: an answer that was sent waits before any other, one begun for its own comment. Without a
 * bar nothing stands in its field: one that was refused under another screen waits, too.
 */
export function getSavedHotReply(state: StoreState, { comment_id }: HotCommentTarget) {
  const isBarOpen = state.hotComment.hotCommentAction.type !== 'idle';
  const inField = isBarOpen ? [] : getDraftsInField(state, HOT_COMMENT_FIELD, 'inField');
  const replies = [...inField, ...getDraftsInField(state, HOT_COMMENT_FIELD, 'saved')].flatMap(
    ({ draft, sentAfter }) =>
      draft.type === 'hotReply' ? [{ draft, wasSent: sentAfter !== undefined }] : [],
  );
  const reply =
    replies.find(({ wasSent }) => wasSent) ??
    replies.find(({ draft }) => draft.comment.comment_id === comment_id);
  return reply?.draft;
}

/** A text that comes back to the reader. What he has written since stays above it. */
export const mergeText = (text: string, restoredText = '') =>
  text.includes(restoredText) ? text : [text, restoredText].filter(Boolean).join('\n');

type SendOptions<A, W> = {
  /** The article whose thread will show it. */
  getArticleId(action: A): string;
  toDraft(action: A): W;
  /** Words that the service refuses it gives back by `wordsBack`. */
  send(action: A, draft: W): SagaGenerator;
};

/** Sends what a reader wrote, and keeps it for him until it was taken, also when he leaves or the app ends. */
export const createSendSaga = <A extends Action, W extends Draft>({
  getArticleId,
  toDraft,
  send,
}: SendOptions<A, W>) =>
  function* (action: A): SagaGenerator {
    const state = yield* select((whole) => whole);
    const draft = toDraft(action);
    const fieldId = draft.type === 'hotReply' ? HOT_COMMENT_FIELD : getArticleId(action);
    const newestCommentTime = state.comments.commentMap
      .filter((comment) => comment.articleId === getArticleId(action))
      .reduce((latest, { createdAt }) => Math.max(latest, Number(createdAt) || 0), 0);
    yield* put(
      DraftActions.draftSent({ owner: getDraftOwner(state), fieldId }, draft, newestCommentTime),
    );
    let hasFinished = false;
    try {
      yield* send(action, draft);
      hasFinished = true;
    } finally {
      const { draftAccepted, draftReturned } = DraftActions;
      yield* put(hasFinished ? draftAccepted(draft) : draftReturned(draft, 'saved'));
    }
  };
