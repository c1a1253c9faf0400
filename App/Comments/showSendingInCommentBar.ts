import { put, type SagaGenerator, select } from '@/Store/effects';
import { type ArticleDetailAction, idle, isTyping } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { DraftActions } from './DraftRedux';

const { setArticleDetailAction } = ArticleDetailActions;

/**
 * Shows in the comment bar of the focused screen that a text is being sent. Returns a saga that ends this
 * state: call it with the bar's next state when the request has finished. The saga saves a rejected text as a
 * draft. It leaves the bar unchanged if the user has started something else.
 */
export function* showSendingInCommentBar(
  pendingState: ArticleDetailAction,
): SagaGenerator<(next: ArticleDetailAction) => SagaGenerator> {
  const key = (yield* select(({ navigation }) => navigation.currentRouteKey)) ?? '';
  yield* put(setArticleDetailAction(key, pendingState));
  return function* (next) {
    const state = yield* select((rootState) => rootState);
    const isStillPending = articleDetailActionSelector(state)(key) === pendingState;
    const isFocused = isStillPending && state.navigation.currentRouteKey === key;
    if (isStillPending)
      yield* put(setArticleDetailAction(key, isTyping(next) && !isFocused ? idle : next));
    if (isTyping(next))
      yield* put(DraftActions.draftReturned(next, isFocused ? 'inField' : 'saved'));
  };
}
