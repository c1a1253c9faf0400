import { put, type SagaGenerator, select } from '@/Store/effects';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { type CommentBarState, idle, isTyping } from './CommentBarState';
import { DraftActions } from './DraftRedux';

const { setArticleDetailAction } = ArticleDetailActions;

/**
 * Shows in the comment bar of the focused screen that a text is being sent.
 *
 * When the request has finished, run the returned saga with the next state of the bar. If the server has
 * rejected the text, the saga also saves it as a draft.
 */
export function* showSendingInCommentBar(
  pendingState: CommentBarState,
): SagaGenerator<(next: CommentBarState) => SagaGenerator> {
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
