import { untilProfileIsHere } from '@/Account';
import { buildConfig } from '@/Backend/buildConfig';
import { readAnswer } from '@/Backend/client';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type Steps, select } from '@/Store/effects';
import { endedBy, every, latest } from '@/Store/worker';
import { resultCode } from '../CommentApi';
import { awaitingApproval } from '../CommentSagas';
import { tellCode } from '../resultCodes';
import { sendWords } from '../unsentWords';
import { readEntrances } from './HotComment';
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

function* getHotComments(): Steps {
  const response = readAnswer(yield* newsfeed.getHotComments(), readEntrances);
  if (!response.ok) return yield* put(getHotCommentFailure());
  yield* put(getHotCommentSuccess(response.data.items.map(({ data }) => data)));
}

function* addHotComment({
  content,
  replyComment: comment,
}: ActionOf<typeof addHotCommentRequest>): Steps {
  const pending: HotCommentAction = { type: 'pendingReply', comment };
  yield* put(setHotCommentAction(pending));
  // Without a network the profile would be waited for, and the reply is to fail at once.
  if (yield* select(({ networkState }) => networkState.isConnected)) yield* untilProfileIsHere();
  const response = yield* commentService.addHotComment(content, comment);
  const code = resultCode(response) ?? '';
  const isAwaitingApproval = awaitingApproval.includes(code);
  const isTaken = response.ok && (code === 'P0000' || isAwaitingApproval);

  if (pending === (yield* select(({ hotComment }) => hotComment.hotCommentAction))) {
    yield* put(
      setHotCommentAction(isTaken ? { type: 'idle' } : { type: 'reply', comment, text: content }),
    );
  }
  if (isTaken && !isAwaitingApproval) {
    yield* put(ToastrActions.addToast(t('replySuccess'), 'SUCCESS'));
  } else yield* tellCode(code, isTaken ? 'SUCCESS' : 'ERROR');
}

export const hotCommentWorkers = [
  latest(getHotCommentRequest, getHotComments, () => getHotCommentFailure()),
  ...endedBy(
    'signOnEnd',
    every(
      addHotCommentRequest,
      sendWords(addHotComment, ({ content, replyComment }, writer) =>
        HotCommentActions.keepUnsentReply(writer, replyComment, content),
      ),
    ),
  ),
];
