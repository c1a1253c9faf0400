import { getAccountIdOrToken } from '@/Account';
import type { Action } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import type { CommentDraft } from './CommentBarState';
import {
  type Draft,
  DraftActions,
  type DraftMetadata,
  HOT_COMMENT_FIELD,
  type StoredDraft,
} from './DraftRedux';
import type { HotCommentTarget } from './hot/HotCommentRedux';

/** Returns the id of the signed-in account, which owns new drafts. Empty for guests. */
export const getDraftOwnerId = (state: StoreState) => getAccountIdOrToken('sso', state) ?? '';

/** Returns the fields that identify a draft. Its author (`userId`) may have signed out meanwhile. */
export const createDraftMetadata = (
  state: StoreState,
  userId: string,
  fieldId: string,
): DraftMetadata => ({
  owner: userId,
  fieldId,
  isSignedOut: userId !== getDraftOwnerId(state),
});

const getDraftsInField = (state: StoreState, fieldId: string, status: StoredDraft['status']) => {
  const owner = getDraftOwnerId(state);
  return state.drafts.entries.filter(
    (entry) => entry.status === status && entry.owner === owner && entry.fieldId === fieldId,
  );
};

/**
 * Returns the comment or reply that the app is sending to this article. Ignores reports, because they are not
 * public.
 */
export const getDraftBeingSent = (state: StoreState, articleId: string): CommentDraft | undefined =>
  getDraftsInField(state, articleId, 'sending')
    .map(({ draft }) => draft)
    .find((draft) => draft.type === 'comment' || draft.type === 'reply');

/** Returns the draft to restore in the input. A new comment also restores a reply that failed to send. */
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

/** Prefers a reply that failed to send, even to another hot comment that the user may not find again. */
export function getSavedHotReply(state: StoreState, { comment_id }: HotCommentTarget) {
  // A closed bar can leave a draft `inField`: the user signed out while another screen covered the bar.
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

/** Appends a restored text to the text in the input, unless the input contains it already. */
export const appendRestoredText = (text: string, restoredText = '') =>
  text.includes(restoredText) ? text : [text, restoredText].filter(Boolean).join('\n');

type SendOptions<A, W> = {
  /** The article whose thread will contain the text. */
  getArticleId(action: A): string;
  toDraft(action: A): W;
  /** Must dispatch `draftReturned` if the server doesn't accept the draft. */
  send(action: A, draft: W): SagaGenerator;
};

/** Returns a saga that sends a draft. The draft stays in the store until the server has accepted it. */
export const createSendSaga = <A extends Action, W extends Draft>({
  getArticleId,
  toDraft,
  send,
}: SendOptions<A, W>) =>
  function* (action: A): SagaGenerator {
    const state = yield* select((rootState) => rootState);
    const draft = toDraft(action);
    const fieldId = draft.type === 'hotReply' ? HOT_COMMENT_FIELD : getArticleId(action);
    const newestCommentTime = state.comments.commentMap
      .filter((comment) => comment.articleId === getArticleId(action))
      .reduce((latest, { createdAt }) => Math.max(latest, Number(createdAt) || 0), 0);
    yield* put(
      DraftActions.draftSent({ owner: getDraftOwnerId(state), fieldId }, draft, newestCommentTime),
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
