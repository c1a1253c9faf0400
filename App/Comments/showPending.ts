import { put, type SagaGenerator, select } from '@/Store/effects';
import { type ArticleDetailAction, idle, isTyping } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { DraftActions } from './DraftRedux';

const { setArticleDetailAction } = ArticleDetailActions;

/**
 * Shows in the comment bar of the screen in front that something is being sent below an article. What is given
 * back ends that. Once the reader has left or does something else, his bar is not touched and no text calls him
 * back: what was not taken waits for him.
 */
export function* showPending(
  pending: ArticleDetailAction,
): SagaGenerator<(next: ArticleDetailAction) => SagaGenerator> {
  const key = (yield* select(({ navigation }) => navigation.currentRouteKey)) ?? '';
  yield* put(setArticleDetailAction(key, pending));
  return function* (next) {
    const state = yield* select((whole) => whole);
    const isStillPending = articleDetailActionSelector(state)(key) === pending;
    const isFocused = isStillPending && state.navigation.currentRouteKey === key;
    if (isStillPending)
      yield* put(setArticleDetailAction(key, isTyping(next) && !isFocused ? idle : next));
    if (isTyping(next))
      yield* put(DraftActions.draftReturned(next, isFocused ? 'inField' : 'saved'));
  };
}
