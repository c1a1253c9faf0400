import { OrderedMap } from 'immutable';
import { getAccountIdOrToken } from '@/Account';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import type { CommentRenderObject, CommentTarget } from './CommentRenderObject';
import { getAuthorId } from './isOwnComment';

/**
 * A text that the user has written. Kept until the server accepts it, the user clears the text or the user signs out.
 * Also deleted when the thread loads with the posted text, because the response can be lost.
 */
export type Draft = {
  /** While the draft is being sent, the text is empty if the thread already contains it. */
  text: string;
  /** Undefined for new comments and for reports. */
  replyTo?: CommentTarget;
  /** Whether the user has sent this text. The server may have posted it, even if the app got no response. */
  hasBeenSent?: boolean;
  /** Locks the input. Not stored on the device, so the input is unlocked after a restart. */
  isSending?: boolean;
};

export const emptyDraft: Draft = { text: '' };

/** By account and place, see `getDraftKey`. The last changed draft is the last entry. */
const INITIAL_STATE = OrderedMap<string, Draft>();
type State = typeof INITIAL_STATE;

/** Leaves out `isSending`, and the fields of the comment that a reply doesn't need. */
const toStoredDraft = ({ text, replyTo, hasBeenSent }: Draft): Draft => ({
  text,
  hasBeenSent,
  replyTo: replyTo && { articleId: replyTo.articleId, id: replyTo.id, username: replyTo.username },
});

const createKey = (owner: string, place: string) => `${owner}/${place}`;

const MAX_DRAFTS = 20;

const setDraft = (drafts: State, key: string, draft: Draft) =>
  drafts.delete(key).set(key, draft).takeLast(MAX_DRAFTS);

/**
 * Clears the draft with the text of this comment. If the draft is still being sent, its input stays locked. Otherwise the
 * pending response could delete the user's next text.
 */
function clearPostedDraft(drafts: State, comment: CommentRenderObject) {
  const key = createKey(getAuthorId(comment), comment.articleId);
  const draft = drafts.get(key);
  const isPosted =
    draft?.hasBeenSent &&
    draft.text.trim() === comment.message.trim() &&
    draft.replyTo?.id === comment.parentId;
  if (!isPosted) return drafts;
  return draft.isSending ? drafts.set(key, { ...draft, text: '' }) : drafts.delete(key);
}

const createDraftPayload = (key: string, draft: Draft) => ({ key, draft });

export const Drafts = defineSlice(
  {
    key: 'drafts',
    initial: INITIAL_STATE,
    stored: {
      secret: true,
      write: (drafts) => drafts.filter(({ text }) => text !== '').map(toStoredDraft),
    },
    // If a session expires, the drafts stay: the user can continue after the next sign-in.
    resetOn: 'nothing',
  },
  (on) => ({
    /** Dispatched for each key press. */
    draftChanged: on(createDraftPayload, (drafts, { key, draft }) => {
      if (drafts.get(key)?.isSending) return drafts;
      if (draft.text === '') return drafts.delete(key);
      return setDraft(drafts, key, { ...draft, hasBeenSent: undefined });
    }),
    sendingStarted: on(createDraftPayload, (drafts, { key, draft }) =>
      setDraft(drafts, key, { ...draft, hasBeenSent: true, isSending: true }),
    ),
    sendingEnded: on(
      (key: string, isAccepted: boolean) => ({ key, isAccepted }),
      (drafts, { key, isAccepted }) => {
        const draft = drafts.get(key);
        if (!draft?.isSending) return drafts;
        const isDone = isAccepted || draft.text === '';
        return isDone ? drafts.delete(key) : drafts.set(key, { ...draft, isSending: false });
      },
    ),
    /**
     * Clears drafts that the server has posted although the app got no response. Only pass comments that the store
     * doesn't contain yet, because the user may write the text of an older comment again.
     */
    newCommentsLoaded: on(
      (comments: readonly CommentRenderObject[]) => ({ comments }),
      (drafts, { comments }) => comments.reduce(clearPostedDraft, drafts),
    ),
    /** Deletes all drafts if the owner is unknown, because the session had expired before the user signed out. */
    draftsDeleted: on(
      (owner: string) => ({ owner }),
      (drafts, { owner }) =>
        owner ? drafts.filter((_, key) => !key.startsWith(`${owner}/`)) : drafts.clear(),
    ),
  }),
);

export const { Actions: DraftActions } = Drafts;

export const getDraftOwner = (state: StoreState) => getAccountIdOrToken('sso', state) ?? '';
/** `place`: an article id, or a result of `getReportPlace` or `getHotReplyPlace`. */
export const getDraftKey = (state: StoreState, place: string) =>
  createKey(getDraftOwner(state), place);
export const getReportPlace = (comment: { id: string }) => `report/${comment.id}`;
export const getHotReplyPlace = (comment: { comment_id: string }) => `hot/${comment.comment_id}`;

/** Returns the user's draft in this place, or an empty draft. */
export const getDraft = (state: StoreState, place: string) =>
  state.drafts.get(getDraftKey(state, place), emptyDraft);

declare module '@/Store/state' {
  interface StoreState {
    drafts: State;
  }
}
