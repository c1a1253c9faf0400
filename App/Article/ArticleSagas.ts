import { readAnswer } from '@/Backend/client';
import { vxNewsfeed } from '@/Backend/clients';
import { isCutOff } from '@/Backend/http';
import { askedList, fields, optional, text } from '@/Backend/read';
import { ReactionActions, reactionRefOf } from '@/Comments';
import { readArticle } from '@/News';
import type { ActionOf } from '@/Store/action';
import { comesBack } from '@/Store/comesBack';
import { put, type Steps } from '@/Store/effects';
import { latestBy } from '@/Store/worker';
import { readArticleDetail } from './ArticleDetail';
import { ArticleActions } from './ArticleRedux';

function* getArticle({ articleId }: ActionOf<typeof ArticleActions.articleRequest>): Steps {
  const answer = readAnswer(yield* vxNewsfeed.getArticle(articleId), readArticleDetail);
  if (!answer.ok) return yield* put(ArticleActions.articleFailure(articleId, answer.problem));
  // The reader may have changed the language since.
  const language = answer.config.headers.language ?? '';
  yield* put(ArticleActions.articleSuccess(articleId, { ...answer.data, language }));
  const { socialReactions } = answer.data;
  yield* put(
    ReactionActions.updateArticleReactionTotalCount(reactionRefOf(articleId), socialReactions),
  );
}

const readRelated = fields({
  items: askedList(fields({ data: readArticle, source: optional(text, '') })),
});

function* getRelatedArticles({
  articleId,
}: ActionOf<typeof ArticleActions.relatedArticleRequest>): Steps<boolean> {
  const answer = readAnswer(yield* vxNewsfeed.getRelatedArticles(articleId), readRelated);
  // Without an answer the article stands without neighbours.
  if (answer.ok) yield* put(ArticleActions.relatedArticleSuccess(articleId, answer.data.items));
  return isCutOff(answer.problem);
}

const byArticle = ({ articleId }: { articleId: string }) => articleId;
const endArticle = (error: unknown, { articleId }: { articleId: string }) =>
  ArticleActions.articleFailure(articleId, String(error));

export const articleWorkers = [
  latestBy(ArticleActions.articleRequest, byArticle, getArticle, endArticle),
  latestBy(ArticleActions.relatedArticleRequest, byArticle, (request) =>
    comesBack(() => getRelatedArticles(request)),
  ),
];
