import { untilProfileIsHere } from '@/Account';
import { AppActions } from '@/Backend/AppRedux';
import { readAnswer } from '@/Backend/client';
import { anything, fields, id, list, text } from '@/Backend/read';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type Steps } from '@/Store/effects';
import { endedBy, every, latest } from '@/Store/worker';
import type { Typing } from './ArticleDetailAction';
import { commentApi, resultCode } from './CommentApi';
import { CommentActions } from './CommentRedux';
import { showPending } from './pending';
import { ReportActions } from './ReportRedux';
import { tellFailure } from './tellFailure';
import { sendWords } from './unsentWords';

const { getReportCommentTypesRequest, getReportCommentTypesSuccess, reportCommentRequest } =
  ReportActions;

const readTypes = list(fields({ id, reportTypeTitle: text, reportTypeState: anything }));
/** The one list of the answer; only the service knows how it is called. */
const readAnswered = (body: unknown) => readTypes(Object.values(Object(body)).find(Array.isArray));

function* getReportCommentTypes(): Steps {
  const response = yield* commentApi.getReportCommentTypes();
  if ((resultCode(response) ?? 'P0000') !== 'P0000') return;
  const answer = readAnswer(response, readAnswered);
  if (!answer.ok) return;
  const offered = answer.data.filter((type) => type.reportTypeState === '1');
  yield* put(
    getReportCommentTypesSuccess(
      offered.map(({ id, reportTypeTitle }) => ({ id, title: reportTypeTitle })),
    ),
  );
}

type Reporting = ActionOf<typeof reportCommentRequest>;

const wordsOf = ({ comment, reportCommentType, reportContent: text }: Reporting): Typing => ({
  type: 'report',
  comment,
  reportCommentType,
  text,
});

function* reportComment(action: Reporting): Steps {
  const { comment, reportCommentType, reportContent } = action;
  const end = yield* showPending(comment.articleId, { type: 'pendingReport', comment });
  yield* untilProfileIsHere();
  const response = yield* commentApi.reportComment({
    commentId: comment.id,
    reportTypeId: reportCommentType.id,
    reportContent: reportContent.trim() ? reportContent : reportCommentType.title,
  });
  const code = resultCode(response) ?? '';
  if (code === 'P0000') {
    yield* end({ type: 'successReport' });
    yield* put(ToastrActions.addToast(t('reportAbuseMessageSent'), 'SUCCESS'));
  } else {
    yield* end(wordsOf(action));
    yield* tellFailure(response);
  }
}

const keepWords = (action: Reporting, writer: string) =>
  CommentActions.keepUnsentComment(action.comment.articleId, writer, wordsOf(action));

export const reportWorkers = [
  latest(AppActions.reportReasonsChanged, () => put(getReportCommentTypesRequest())),
  latest(getReportCommentTypesRequest, getReportCommentTypes),
  ...endedBy('signOnEnd', every(reportCommentRequest, sendWords(reportComment, keepWords))),
];
