/*
 * Answers issue requests by fetching and parsing the issue, then writing it and its articles to
 * the store. The article lists let the pager and the block screens work from this one response.
 */
import { parseResponse } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { CommonListActions, type ListParams } from '@/Lists';
import { type ArticleEntry, ListType } from '@/News';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { takeLatestBy } from '@/Store/sagas';
import { ARTICLES_PER_BLOCK, getBlockArticles, parseIssueDetail } from './Issue';
import { IssueActions } from './IssueRedux';

const storeListArticles = (listParams: ListParams, articles: readonly ArticleEntry[]) =>
  put(CommonListActions.categoryListSuccess(listParams, articles, null, null));

/** Fetches an issue. Also stores its articles as lists, so that the user can swipe from article to article. */
function* getIssue({ issueId }: ActionOf<typeof IssueActions.issueRequest>): SagaGenerator {
  const response = parseResponse(yield* vxNewsfeed.getIssue(issueId), parseIssueDetail);
  // A failed response ends here, so lists stored earlier stay as they are.
  if (!response.ok) return yield* put(IssueActions.issueFailure(issueId, response.problem));
  const blocks = response.data.blocks.map(getBlockArticles);
  yield* put(IssueActions.issueSuccess(issueId, response.data));
  // Flattening keeps the block order, which makes an article's position here equal to the
  // itemIndex that IssueArticle navigates with.
  yield* storeListArticles({ listType: ListType.ISSUE_BLOCK, issueId }, blocks.flat());
  for (const [blockIndex, articles] of blocks.entries()) {
    // A block with exactly ARTICLES_PER_BLOCK articles is skipped; one more article and it gets
    // its own list.
    if (articles.length <= ARTICLES_PER_BLOCK) continue;
    yield* storeListArticles({ listType: ListType.ISSUE_MORE, issueId, blockIndex }, articles);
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
