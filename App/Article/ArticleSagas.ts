import { defaultWebHostSelector } from '@/Backend/AppConfigSelectors';
import { bucketIdSelector } from '@/Backend/AppSelectors';
import { readAnswer } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import type { ApiResponse } from '@/Backend/http';
import { fields, list, optional, text } from '@/Backend/read';
import { getArticleUrlById } from '@/Backend/webAddresses';
import { CommonListActions, getListKey, type ListParams } from '@/Lists';
import type { ActionOf } from '@/Store/action';
import { put, race, type Steps, select, take } from '@/Store/effects';
import { latestBy } from '@/Store/worker';
import { readArticle, readArticleDetail } from './Article';
import { ArticleActions } from './ArticleRedux';
import { readFeed } from './feed';

const { categoryArticleListRequest, issuesArticleListRequest, issueRelatedBlockItemsRequest } =
  CommonListActions;

type ListRequest = { listParams: ListParams; offset: string | null };
type FeedRequest = ActionOf<typeof categoryArticleListRequest | typeof issuesArticleListRequest>;

function* getCategoryArticles({ listParams, offset }: FeedRequest): Steps {
  const bucketId = yield* select(bucketIdSelector);
  const { listType, categoryId } = listParams;
  yield* fillList(
    { listParams, offset },
    vxNewsfeed.getCategoryArticles(listType, categoryId, offset, bucketId),
  );
}

function* getIssueRelatedBlockItems({
  listParams,
  offset,
}: ActionOf<typeof issueRelatedBlockItemsRequest>): Steps {
  const { issueId, blockId } = listParams;
  yield* fillList(
    { listParams, offset },
    vxNewsfeed.getIssueRelatedBlockItems(String(issueId), String(blockId), offset),
  );
}

function* fillList({ listParams, offset }: ListRequest, asking: Steps<ApiResponse>): Steps {
  // What was asked for a list that has been cleared since is not for the one that follows.
  const { response } = yield* race({ response: asking, cleared: cleared(listParams) });
  if (!response) return;
  const answer = readAnswer(response, readFeed);
  if (answer.ok) {
    const { items, nextOffset } = answer.data;
    yield* put(CommonListActions.categoryListSuccess(listParams, items, nextOffset, offset));
  } else {
    yield* put(CommonListActions.commonListFailure(listParams, answer.problem));
  }
}

function* cleared(listParams: ListParams): Steps {
  const key = getListKey(listParams);
  let clearedKey: string | undefined;
  while (clearedKey !== key) {
    clearedKey = getListKey((yield* take(CommonListActions.clearList)).listParams);
  }
}

function* getArticle({ articleId }: ActionOf<typeof ArticleActions.articleRequest>): Steps {
  const answer = readAnswer(yield* vxNewsfeed.getArticle(articleId), readArticleDetail);
  if (!answer.ok) return yield* put(ArticleActions.articleFailure(articleId, answer.problem));
  const commentUrl = getArticleUrlById(articleId, yield* select(defaultWebHostSelector));
  // The reader may have changed the language since.
  const language = answer.config.headers.language ?? '';
  yield* put(ArticleActions.articleSuccess(articleId, { ...answer.data, commentUrl, language }));
}

const readRelated = fields({
  items: optional(list(fields({ data: readArticle, source: optional(text, '') })), []),
});

function* getRelatedArticles({
  articleId,
}: ActionOf<typeof ArticleActions.relatedArticleRequest>): Steps {
  const answer = readAnswer(yield* vxNewsfeed.getRelatedArticles(articleId), readRelated);
  // Without an answer the article stands without neighbours.
  if (answer.ok) yield* put(ArticleActions.relatedArticleSuccess(articleId, answer.data.items));
}

const byList = ({ listParams }: { listParams: ListParams }) => getListKey(listParams);
const endList = (error: unknown, { listParams }: { listParams: ListParams }) =>
  CommonListActions.commonListFailure(listParams, String(error));
const byArticle = ({ articleId }: { articleId: string }) => articleId;
const endArticle = (error: unknown, { articleId }: { articleId: string }) =>
  ArticleActions.articleFailure(articleId, String(error));

export const articleWorkers = [
  latestBy(categoryArticleListRequest, byList, getCategoryArticles, endList),
  latestBy(issuesArticleListRequest, byList, getCategoryArticles, endList),
  latestBy(issueRelatedBlockItemsRequest, byList, getIssueRelatedBlockItems, endList),
  latestBy(ArticleActions.articleRequest, byArticle, getArticle, endArticle),
  latestBy(ArticleActions.relatedArticleRequest, byArticle, getRelatedArticles),
];
