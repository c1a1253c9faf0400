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
import { fateOf, resultCode } from '../CommentApi';
import { tellCode } from '../resultCodes';
import { tellFailure } from '../tellFailure';
import { UnsentActions } from '../UnsentRedux';
import { sendWords } from '../unsentWords';
import { parseEntrances } from './HotComment';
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
  const response = parseResponse(yield* newsfeed.getHotComments(), parseEntrances);
  yield* put(
    response.ok
      ? getHotCommentSuccess(response.data.items.map(({ data }) => data))
      : getHotCommentFailure(),
  );
  return isConnectionError(response.problem);
}

type Answering = ActionOf<typeof addHotCommentRequest>;

const wordsOf = ({ content: text, replyComment: comment }: Answering) =>
  ({ type: 'hotReply', comment, text }) as const;

function* addHotComment(
  { content, replyComment: comment }: Answering,
  words: ReturnType<typeof wordsOf>,
): SagaGenerator {
  const pending: HotCommentAction = { type: 'pendingReply', comment };
  yield* put(setHotCommentAction(pending));
  // Without a network the profile would be waited for, and the reply is to fail at once.
  const isConnected = yield* select(({ networkState }) => networkState.isConnected);
  if (isConnected) yield* waitForProfile();
  const response = yield* commentService.addHotComment(content, comment);
  const code = resultCode(response);
  const fate = fateOf(response);

  const isRefused = fate === 'refused';
  const isOpen = pending === (yield* select(({ hotComment }) => hotComment.hotCommentAction));
  if (isOpen) {
    yield* put(
      setHotCommentAction(isRefused ? { type: 'reply', comment, text: content } : { type: 'idle' }),
    );
  }
  if (isRefused) yield* put(UnsentActions.wordsBack(words, isOpen ? 'inField' : 'waiting'));
  if (fate === 'shown') yield* put(ToastrActions.addToast(t('replySuccess'), 'SUCCESS'));
  else if (fate === 'awaitingApproval') yield* tellCode(code, 'SUCCESS');
  else yield* isConnected ? tellFailure(response) : tellCode(code);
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
      sendWords({
        articleId: ({ replyComment }: Answering) => replyComment.articleId,
        wordsOf,
        send: addHotComment,
      }),
    ),
  ),
];
