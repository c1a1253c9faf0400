/*
 * Loads the articles with hot comments and sends the user's replies to such comments. A load ends
 * in a success or failure action for the reducer. A reply goes through `sendDraft`, which is given
 * the `addHotComment` generator as the actual sending step; its outcome then decides whether the
 * reply bar closes.
 */
import { waitForProfile } from '@/Account';
import { buildConfig } from '@/Backend/buildConfig';
import { parseResponse } from '@/Backend/client';
import { isConnectionError } from '@/Backend/http';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { cancelOn, takeEvery, takeLatest } from '@/Store/sagas';
import { getCommentPublishStatus, getResultCode } from '../CommentApi';
import { getHotReplyPlace } from '../DraftRedux';
import { showResultMessage } from '../resultCodes';
import { sendDraft } from '../sendDraft';
import { showCommentError } from '../showCommentError';
import { parseArticlesWithHotComments } from './HotComment';
import { HotCommentApi } from './HotCommentApi';
import { HotCommentActions } from './HotCommentRedux';

const {
  getHotCommentRequest,
  getHotCommentSuccess,
  getHotCommentFailure,
  addHotCommentRequest,
  setHotCommentAction,
} = HotCommentActions;

/**
 * The list and the replies use separate clients: the first has the newsfeed's base URL, the second
 * the default of `HotCommentApi.create`.
 */
const newsfeed = HotCommentApi.create(buildConfig.VX_NEWSFEED_API_BASE_URL);
const commentService = HotCommentApi.create();

function* getHotComments(): SagaGenerator<boolean> {
  const response = parseResponse(yield* newsfeed.getHotComments(), parseArticlesWithHotComments);
  yield* put(
    response.ok
      ? getHotCommentSuccess(response.data.items.map(({ data }) => data))
      : getHotCommentFailure(),
  );
  // The failure is already in the store at this point. The result only tells `retryOnReconnect`
  // whether the cause was the connection.
  return isConnectionError(response.problem);
}

type AddHotCommentAction = ActionOf<typeof addHotCommentRequest>;

function* sendHotReply(action: AddHotCommentAction): SagaGenerator {
  // A function, because each `yield*` needs a new generator: one that has finished would give
  // undefined.
  const getBarState = () => select(({ hotComment }) => hotComment.hotCommentAction);
  // Remembered for a comparison by reference after sending. `startHotReply` creates a new object
  // each time, so even reopening the bar for the same comment counts as another reply and keeps it
  // open.
  const barState = yield* getBarState();
  const place = getHotReplyPlace(action.comment);
  const isAccepted = yield* sendDraft(place, action.draft, addHotComment(action));
  // Don't close the bar if the user has started another reply.
  if (isAccepted && barState === (yield* getBarState()))
    yield* put(setHotCommentAction({ type: 'idle' }));
}

function* addHotComment({ comment, draft }: AddHotCommentAction): SagaGenerator<true | undefined> {
  // Don't wait for the profile when the device is offline: sending the reply must fail immediately.
  const isConnected = yield* select(({ networkState }) => networkState.isConnected);
  if (isConnected) yield* waitForProfile();
  const response = yield* commentService.addHotComment(comment, draft);
  const code = getResultCode(response);
  const status = getCommentPublishStatus(response);
  // For a failed reply, the choice of message depends on `isConnected` as it was before sending,
  // not on the connection now.
  if (status === 'published') yield* put(ToastrActions.addToast(t('replySuccess'), 'SUCCESS'));
  else if (status === 'awaitingApproval') yield* showResultMessage(code, 'SUCCESS');
  else yield* isConnected ? showCommentError(response) : showResultMessage(code);
  // A reply that awaits approval counts as accepted too; only 'failed' gives undefined.
  return status === 'failed' ? undefined : true;
}

/**
 * A new load replaces one that is still running, whereas each reply runs in its own saga, so a
 * second reply doesn't cancel the first. Logout cancels the replies in progress.
 */
export const hotCommentSagas = [
  takeLatest(
    getHotCommentRequest,
    () => retryOnReconnect(getHotComments),
    () => getHotCommentFailure(),
  ),
  ...cancelOn('ssoLogout', takeEvery(addHotCommentRequest, sendHotReply)),
];
