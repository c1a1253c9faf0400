import { put, type SagaGenerator, select } from '@/Store/effects';
import { type ArticleDetailAction, idle, isTyping } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { DraftActions } from './DraftRedux';

const { setArticleDetailAction } = ArticleDetailActions;

/**
 * Shows in the focused screen's comment bar that a text is being sent. Returns a saga: call it with the bar's
 * next state when the request has finished. The saga leaves the bar unchanged if the user has started
 * something else. It also saves a rejected text as a draft.
 */
export function* setCommentBarPending(
  pendingAction: ArticleDetailAction,
): SagaGenerator<(next: ArticleDetailAction) => SagaGenerator> {
  const key = (yield* select(({ navigation }) => navigation.currentRouteKey)) ?? '';
  yield* put(setArticleDetailAction(key, pendingAction));
  return function* (next) {
    const state = yield* select((rootState) => rootState);
    const isStillPending = articleDetailActionSelector(state)(key) === pendingAction;
    const isFocused = isStillPending && state.navigation.currentRouteKey === key;
    if (isStillPending)
      yield* put(setArticleDetailAction(key, isTyping(next) && !isFocused ? idle : next));
    if (isTyping(next))
      yield* put(DraftActions.draftReturned(next, isFocused ? 'inField' : 'saved'));
  };
}
