import { parseResponse } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { CommonListActions, type ListParams } from '@/Lists';
import { type ArticleEntry, ListType } from '@/News';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { takeLatestBy } from '@/Store/sagas';
import { articlesOf, parseIssueDetail, SHOWN_ARTICLES } from './Issue';
import { IssueActions } from './IssueRedux';

const fillList = (listParams: ListParams, articles: readonly ArticleEntry[]) =>
  put(CommonListActions.categoryListSuccess(listParams, articles, null, null));

/** Brings an issue, and the lists in which the reader turns from one of its articles to the next. */
function* getIssue({ issueId }: ActionOf<typeof IssueActions.issueRequest>): SagaGenerator {
  const answer = parseResponse(yield* vxNewsfeed.getIssue(issueId), parseIssueDetail);
  if (!answer.ok) return yield* put(IssueActions.issueFailure(issueId, answer.problem));
  const blocks = answer.data.blocks.map(articlesOf);
  yield* put(IssueActions.issueSuccess(issueId, answer.data));
  yield* fillList({ listType: ListType.ISSUE_BLOCK, issueId }, blocks.flat());
  for (const [blockIndex, articles] of blocks.entries()) {
    if (articles.length <= SHOWN_ARTICLES) continue;
    yield* fillList({ listType: ListType.ISSUE_MORE, issueId, blockIndex }, articles);
  }
}

export const issueSagas = [
  takeLatestBy(
    IssueActions.issueRequest,
    ({ issueId }) => issueId,
    getIssue,
    (error, { issueId }) => IssueActions.issueFailure(issueId, String(error)),
  ),
];
