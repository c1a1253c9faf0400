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
import { DraftActions } from '../DraftRedux';
import { createSendSaga } from '../drafts';
import { showResultMessage } from '../resultCodes';
import { showCommentError } from '../showCommentError';
import { parseArticlesWithHotComments } from './HotComment';
import { HotCommentApi } from './HotCommentApi';
import { type HotCommentAction, HotCommentActions } from './HotCommentRedux';

const {
  getHotCommentRequest,
  getHotCommentSuccess,
  getHotCommentFailure,
  addHotCommentRequest,
  setHotCommentAction,
} = HotCommentActions;

const newsfeed = HotCommentApi.create(buildConfig.VX_NEWSFEED_API_BASE_URL);
const commentService = HotCommentApi.create();

function* getHotComments(): SagaGenerator<boolean> {
  const response = parseResponse(yield* newsfeed.getHotComments(), parseArticlesWithHotComments);
  yield* put(
    response.ok
      ? getHotCommentSuccess(response.data.items.map(({ data }) => data))
      : getHotCommentFailure(),
  );
  return isConnectionError(response.problem);
}

type AddHotCommentAction = ActionOf<typeof addHotCommentRequest>;

const toDraft = ({ content: text, replyComment: comment }: AddHotCommentAction) =>
  ({ type: 'hotReply', comment, text }) as const;

function* addHotComment(
  { content, replyComment: comment }: AddHotCommentAction,
  draft: ReturnType<typeof toDraft>,
): SagaGenerator {
  const pending: HotCommentAction = { type: 'pendingReply', comment };
  yield* put(setHotCommentAction(pending));
  // Don't wait for the profile when the device is offline: sending the reply must fail immediately.
  const isConnected = yield* select(({ networkState }) => networkState.isConnected);
  if (isConnected) yield* waitForProfile();
  const response = yield* commentService.addHotComment(content, comment);
  const code = getResultCode(response);
  const status = getCommentPublishStatus(response);

  const hasFailed = status === 'failed';
  const isStillPending =
    pending === (yield* select(({ hotComment }) => hotComment.hotCommentAction));
  if (isStillPending) {
    yield* put(
      setHotCommentAction(hasFailed ? { type: 'reply', comment, text: content } : { type: 'idle' }),
    );
  }
  if (hasFailed)
    yield* put(DraftActions.draftReturned(draft, isStillPending ? 'inField' : 'saved'));
  if (status === 'published') yield* put(ToastrActions.addToast(t('replySuccess'), 'SUCCESS'));
  else if (status === 'awaitingApproval') yield* showResultMessage(code, 'SUCCESS');
  else yield* isConnected ? showCommentError(response) : showResultMessage(code);
}

export const hotCommentSagas = [
  takeLatest(
    getHotCommentRequest,
    () => retryOnReconnect(getHotComments),
    () => getHotCommentFailure(),
  ),
  ...cancelOn(
    'ssoLogout',
    takeEvery(
      addHotCommentRequest,
      createSendSaga({
        getArticleId: ({ replyComment }: AddHotCommentAction) => replyComment.articleId,
        toDraft,
        send: addHotComment,
      }),
    ),
  ),
];
