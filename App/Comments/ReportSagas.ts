import { waitForProfile } from '@/Account';
import { AppActions } from '@/Backend/AppRedux';
import { parseResponse } from '@/Backend/client';
import { fields, id, list, text, unchecked } from '@/Backend/parsers';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { cancelOn, takeEvery, takeLatest } from '@/Store/sagas';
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

const parseTypes = list(fields({ id, reportTypeTitle: text, reportTypeState: unchecked }));
/** The one list of the answer; only the service knows how it is called. */
const parseAnswered = (body: unknown) =>
  parseTypes(Object.values(Object(body)).find(Array.isArray));

function* getReportCommentTypes(): SagaGenerator {
  const response = yield* commentApi.getReportCommentTypes();
  const code = resultCode(response) ?? 'P0000';
  if (code !== 'P0000') return yield* tellWhoWaits(code);
  const answer = parseResponse(response, parseAnswered);
  if (!answer.ok) return yield* tellWhoWaits();
  const offered = answer.data.filter((type) => type.reportTypeState === '1');
  yield* put(
    getReportCommentTypesSuccess(
      offered.map(({ id, reportTypeTitle }) => ({ id, title: reportTypeTitle })),
    ),
  );
}

/** Who has pressed the button before there were any reasons sees no sheet, and presses again. */
function* tellWhoWaits(code?: string): SagaGenerator {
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

function* reportComment(action: Reporting, words: Typing): SagaGenerator {
  const { comment, reportCommentType, reportContent } = action;
  const end = yield* showPending({ type: 'pendingReport', comment });
  yield* waitForProfile();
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

export const reportSagas = [
  takeLatest(AppActions.reportReasonsChanged, () => put(getReportCommentTypesRequest())),
  takeLatest(getReportCommentTypesRequest, getReportCommentTypes),
  ...cancelOn('ssoLogout', takeEvery(reportCommentRequest, reporting)),
];
