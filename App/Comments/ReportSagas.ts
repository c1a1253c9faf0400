/*
 * Loads the reasons for reporting a comment and sends the reports. A change of the reasons
 * triggers a request action, whose saga fetches the list, keeps the active entries and puts them
 * in the store. A report goes through the shared draft sending, with `reportComment` as the step
 * that calls the server. The two paths treat failures differently: loading resets a waiting
 * comment bar, while sending shows an error.
 */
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
import { type CommentBarState, idle } from './CommentBarState';
import { getReportPlace } from './DraftRedux';
import { ReportActions } from './ReportRedux';
import { showResultMessage } from './resultCodes';
import { sendDraftFromBar } from './sendDraft';
import { showCommentError } from './showCommentError';

const { getReportCommentTypesRequest, getReportCommentTypesSuccess, reportCommentRequest } =
  ReportActions;

const parseTypes = list(fields({ id, reportTypeTitle: text, reportTypeState: unchecked }));
/** Parses the first list in the response, because the name of its field is unknown. */
const parseReportTypes = (body: unknown) =>
  parseTypes(Object.values(Object(body)).find(Array.isArray));

function* getReportCommentTypes(): SagaGenerator {
  const response = yield* commentApi.getReportCommentTypes();
  // A response without a result code counts as successful here, and the parser below then decides
  // whether its body is usable.
  const code = getResultCode(response) ?? 'P0000';
  if (code !== 'P0000') return yield* cancelReportAndShowError(code);
  const result = parseResponse(response, parseReportTypes);
  if (!result.ok) return yield* cancelReportAndShowError();
  // The comparison is strict: '1' passes, but a numeric 1 is dropped like any other value.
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
  // Only a bar that is waiting for the user to choose a reason needs a reset. If reasons are
  // already in the store, the user can still choose from them, so a failed refresh stays silent.
  if (key === undefined || report.reportCommentTypes.length > 0) return;
  yield* put(ArticleDetailActions.setArticleDetailAction(key, idle));
  yield* showResultMessage(resultCode);
}

type ReportCommentAction = ActionOf<typeof reportCommentRequest>;

/**
 * The draft's place comes from the comment's id, so each reported comment has a draft of its own,
 * apart from the article's comment draft.
 */
const sendReport = (action: ReportCommentAction) =>
  sendDraftFromBar(getReportPlace(action.comment), action.draft, reportComment(action));

function* reportComment({
  comment,
  reportCommentType,
  draft,
}: ReportCommentAction): SagaGenerator<CommentBarState | undefined> {
  yield* waitForProfile();
  const response = yield* commentApi.reportComment(comment, reportCommentType, draft);
  // Unlike when loading the reasons, a missing code is a failure here: success is reported only if
  // the server confirms it. Otherwise the saga shows the error and returns undefined instead of a
  // new bar state.
  if (getResultCode(response) === 'P0000') {
    yield* put(ToastrActions.addToast(t('reportAbuseMessageSent'), 'SUCCESS'));
    return { type: 'successReport' };
  }
  yield* showCommentError(response);
}

/**
 * A newer request for reasons replaces one still running, so an older response can't overwrite a
 * later one. Reports use `takeEvery` instead, so sending a second report doesn't cancel the first;
 * a logout does cancel them.
 */
export const reportSagas = [
  takeLatest(AppActions.reportReasonsChanged, () => put(getReportCommentTypesRequest())),
  takeLatest(getReportCommentTypesRequest, getReportCommentTypes),
  ...cancelOn('ssoLogout', takeEvery(reportCommentRequest, sendReport)),
];
