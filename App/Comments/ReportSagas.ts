import { untilProfileIsHere } from '@/Account';
import { AppActions } from '@/Backend/AppRedux';
import { readAnswer } from '@/Backend/client';
import { anything, fields, id, list, text } from '@/Backend/read';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type Steps, select } from '@/Store/effects';
import { endedBy, every, latest } from '@/Store/worker';
import { idle, type Typing } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { commentApi, resultCode } from './CommentApi';
import { showPending } from './pending';
import { ReportActions } from './ReportRedux';
import { tellCode } from './resultCodes';
import { tellFailure } from './tellFailure';
import { sendWords } from './unsentWords';

const { getReportCommentTypesRequest, getReportCommentTypesSuccess, reportCommentRequest } =
  ReportActions;

const readTypes = list(fields({ id, reportTypeTitle: text, reportTypeState: anything }));
/** The one list of the answer; only the service knows how it is called. */
const readAnswered = (body: unknown) => readTypes(Object.values(Object(body)).find(Array.isArray));

function* getReportCommentTypes(): Steps {
  const response = yield* commentApi.getReportCommentTypes();
  const code = resultCode(response) ?? 'P0000';
  if (code !== 'P0000') return yield* tellWhoWaits(code);
  const answer = readAnswer(response, readAnswered);
  if (!answer.ok) return yield* tellWhoWaits();
  const offered = answer.data.filter((type) => type.reportTypeState === '1');
  yield* put(
    getReportCommentTypesSuccess(
      offered.map(({ id, reportTypeTitle }) => ({ id, title: reportTypeTitle })),
    ),
  );
}

/** Who has pressed the button before there were any reasons sees no sheet, and presses again. */
function* tellWhoWaits(code?: string): Steps {
  const { report, ui } = yield* select((state) => state);
  const key = ui.articleDetail.findKey(({ type }) => type === 'chooseReportType');
  if (key === undefined || report.reportCommentTypes.length > 0) return;
  yield* put(ArticleDetailActions.setArticleDetailAction(key, idle));
  yield* tellCode(code);
}

type Reporting = ActionOf<typeof reportCommentRequest>;

const wordsOf = ({ comment, reportCommentType, reportContent: text }: Reporting): Typing => ({
  type: 'report',
  comment,
  reportCommentType,
  text,
});

function* reportComment(action: Reporting, words: Typing): Steps {
  const { comment, reportCommentType, reportContent } = action;
  const end = yield* showPending({ type: 'pendingReport', comment });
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
    yield* end(words);
    yield* tellFailure(response);
  }
}

const reporting = sendWords({
  articleId: ({ comment }: Reporting) => comment.articleId,
  wordsOf,
  send: reportComment,
});

export const reportWorkers = [
  latest(AppActions.reportReasonsChanged, () => put(getReportCommentTypesRequest())),
  latest(getReportCommentTypesRequest, getReportCommentTypes),
  ...endedBy('signOnEnd', every(reportCommentRequest, reporting)),
];
