import { put, type Steps, select } from '@/Store/effects';
import { type ArticleDetailAction, idle, isTyping } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import { writerOf } from './unsentWords';

const { setArticleDetailAction } = ArticleDetailActions;

/**
 * Shows in the comment bar of the screen in front that something is being sent below an article. What is given
 * back ends that. Once the reader has left or does something else, his bar is not touched and no text calls him
 * back: what was not taken waits for him.
 */
export function* showPending(
  articleId: string,
  pending: ArticleDetailAction,
): Steps<(next: ArticleDetailAction) => Steps> {
  const key = (yield* select(({ ui }) => ui.articleDetail.keySeq().last())) ?? '';
  yield* put(setArticleDetailAction(key, pending));
  return function* (next) {
    const state = yield* select((whole) => whole);
    const isOpen = articleDetailActionSelector(state)(key) === pending;
    const isInFront = isOpen && state.navigation.currentRouteKey === key;
    const isToWait = isTyping(next) && !isInFront;
    if (isOpen) yield* put(setArticleDetailAction(key, isToWait ? idle : next));
    if (isToWait) yield* put(CommentActions.keepUnsentComment(articleId, writerOf(state), next));
  };
}
