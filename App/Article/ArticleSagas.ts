/*
 * Loads articles and their related articles when the request actions arrive, and puts the parsed
 * results into the store. A failed article request is stored as a problem for the page to show. A
 * failed request for related articles stores nothing, but its result tells the retry helper
 * whether the connection was the cause.
 */
import { parseResponse } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { isConnectionError } from '@/Backend/http';
import { fields, optional, requiredList, text } from '@/Backend/parsers';
import { getReactionsApiArticleId, ReactionActions } from '@/Comments';
import { parseArticle } from '@/News';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { takeLatestBy } from '@/Store/sagas';
import { parseArticleDetail } from './ArticleDetail';
import { ArticleActions } from './ArticleRedux';

/**
 * Stores the result under the requested ID. The text goes into the store first, then the reaction
 * total from the same response goes to the comments' store under the ID that the reactions API
 * uses.
 */
function* getArticle({ articleId }: ActionOf<typeof ArticleActions.articleRequest>): SagaGenerator {
  const response = parseResponse(yield* vxNewsfeed.getArticle(articleId), parseArticleDetail);
  if (!response.ok) return yield* put(ArticleActions.articleFailure(articleId, response.problem));
  // Store the language of the request: the user may have switched the language since then.
  const language = response.config.headers.language ?? '';
  yield* put(ArticleActions.articleSuccess(articleId, { ...response.data, language }));
  const { socialReactions } = response.data;
  yield* put(
    ReactionActions.updateArticleReactionTotalCount(
      getReactionsApiArticleId(articleId),
      socialReactions,
    ),
  );
}

/**
 * `items` must be present, but an item without a source gets an empty one.
 */
const parseRelated = fields({
  items: requiredList(fields({ data: parseArticle, source: optional(text, '') })),
});

function* getRelatedArticles({
  articleId,
}: ActionOf<typeof ArticleActions.relatedArticleRequest>): SagaGenerator<boolean> {
  const response = parseResponse(yield* vxNewsfeed.getRelatedArticles(articleId), parseRelated);
  // If the request fails, the page shows no related articles.
  if (response.ok) yield* put(ArticleActions.relatedArticleSuccess(articleId, response.data.items));
  // True asks `retryOnReconnect` for another attempt. Other failures, such as a response that
  // cannot be parsed, are not connection errors.
  return isConnectionError(response.problem);
}

const getArticleId = ({ articleId }: { articleId: string }) => articleId;
/**
 * Turns a thrown error into a stored failure: `new Error('x')` becomes 'Error: x'.
 */
const createFailureAction = (error: unknown, { articleId }: { articleId: string }) =>
  ArticleActions.articleFailure(articleId, String(error));

/**
 * The ID is the key for `takeLatestBy`, so that requests for different articles do not replace
 * each other.
 */
export const articleSagas = [
  takeLatestBy(ArticleActions.articleRequest, getArticleId, getArticle, createFailureAction),
  takeLatestBy(ArticleActions.relatedArticleRequest, getArticleId, (request) =>
    retryOnReconnect(() => getRelatedArticles(request)),
  ),
];
