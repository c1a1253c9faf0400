import { waitForProfile } from '@/Account';
import { AppActions } from '@/Backend/AppRedux';
import { parseResponse } from '@/Backend/client';
import { fields, id, list, text, unchecked } from '@/Backend/parsers';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { cancelOn, takeEvery, takeLatest } from '@/Store/sagas';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { commentApi, getResultCode } from './CommentApi';
import { type CommentDraft, idle } from './CommentBarState';
import { createSendSaga } from './drafts';
import { ReportActions } from './ReportRedux';
import { showResultMessage } from './resultCodes';
import { showCommentError } from './showCommentError';
import { showSendingInCommentBar } from './showSendingInCommentBar';

const { getReportCommentTypesRequest, getReportCommentTypesSuccess, reportCommentRequest } =
  ReportActions;

const parseTypes = list(fields({ id, reportTypeTitle: text, reportTypeState: unchecked }));
/** Parses the first list in the response, because the name of its field is unknown. */
const parseReportTypes = (body: unknown) =>
  parseTypes(Object.values(Object(body)).find(Array.isArray));

function* getReportCommentTypes(): SagaGenerator {
  const response = yield* commentApi.getReportCommentTypes();
  const code = getResultCode(response) ?? 'P0000';
  if (code !== 'P0000') return yield* cancelReportAndShowError(code);
  const result = parseResponse(response, parseReportTypes);
  if (!result.ok) return yield* cancelReportAndShowError();
  const activeTypes = result.data.filter((type) => type.reportTypeState === '1');
  yield* put(
    getReportCommentTypesSuccess(
      activeTypes.map(({ id, reportTypeTitle }) => ({ id, title: reportTypeTitle })),
    ),
  );
}

/** Cancels a report because its reasons have failed to load. Resets the comment bar and shows the error. */
function* cancelReportAndShowError(resultCode?: string): SagaGenerator {
  const { report, ui } = yield* select((state) => state);
  const key = ui.articleDetail.findKey(({ type }) => type === 'chooseReportType');
  if (key === undefined || report.reportCommentTypes.length > 0) return;
  yield* put(ArticleDetailActions.setArticleDetailAction(key, idle));
  yield* showResultMessage(resultCode);
}

type ReportCommentAction = ActionOf<typeof reportCommentRequest>;

const toDraft = ({
  comment,
  reportCommentType,
  reportContent: text,
}: ReportCommentAction): CommentDraft => ({
  type: 'report',
  comment,
  reportCommentType,
  text,
});

function* reportComment(action: ReportCommentAction, draft: CommentDraft): SagaGenerator {
  const { comment, reportCommentType, reportContent } = action;
  const finish = yield* showSendingInCommentBar({ type: 'pendingReport', comment });
  yield* waitForProfile();
  const response = yield* commentApi.reportComment({
    commentId: comment.id,
    reportTypeId: reportCommentType.id,
    reportContent: reportContent.trim() ? reportContent : reportCommentType.title,
  });
  const code = getResultCode(response) ?? '';
  if (code === 'P0000') {
    yield* finish({ type: 'successReport' });
    yield* put(ToastrActions.addToast(t('reportAbuseMessageSent'), 'SUCCESS'));
  } else {
    yield* finish(draft);
    yield* showCommentError(response);
  }
}

const sendReport = createSendSaga({
  getArticleId: ({ comment }: ReportCommentAction) => comment.articleId,
  toDraft,
  send: reportComment,
});

export const reportSagas = [
  takeLatest(AppActions.reportReasonsChanged, () => put(getReportCommentTypesRequest())),
  takeLatest(getReportCommentTypesRequest, getReportCommentTypes),
  ...cancelOn('ssoLogout', takeEvery(reportCommentRequest, sendReport)),
];
