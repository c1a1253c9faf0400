import { put, type Steps, select } from '@/Store/effects';
import { type ArticleDetailAction, isTyping } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';

const { setArticleDetailAction } = ArticleDetailActions;

/**
 * Shows in the comment bar of the screen in front that something is being sent. What is given back ends
 * that, and says whether the reader is still there: once he has left or does something else, his bar is not
 * touched, and no text calls him back.
 */
export function* showPending(
  pending: ArticleDetailAction,
): Steps<(next: ArticleDetailAction) => Steps<boolean>> {
  const key = (yield* select(({ ui }) => ui.articleDetail.keySeq().last())) ?? '';
  yield* put(setArticleDetailAction(key, pending));
  return function* (next) {
    const state = yield* select((whole) => whole);
    if (articleDetailActionSelector(state)(key) !== pending) return false;
    const isAway = isTyping(next) && state.navigation.currentRouteKey !== key;
    yield* put(setArticleDetailAction(key, isAway ? { type: 'idle' } : next));
    return !isAway;
  };
}
