import { put, type SagaGenerator, select } from '@/Store/effects';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { type CommentBarState, idle } from './CommentBarState';
import { type Draft, DraftActions, getDraft, getDraftKey } from './DraftRedux';

/**
 * Sends a draft and locks its input meanwhile. If `send` returns undefined, the server has not accepted the draft, so it
 * stays. Any other result deletes it.
 */
export function* sendDraft<Result>(
  place: string,
  draft: Draft,
  send: SagaGenerator<Result | undefined>,
): SagaGenerator<Result | undefined> {
  const key = yield* select((state) => getDraftKey(state, place));
  if (yield* select((state) => getDraft(state, place).isSending)) return;
  yield* put(DraftActions.sendingStarted(key, draft));
  let result: Result | undefined;
  try {
    result = yield* send;
  } finally {
    // Also runs after an error, and if a sign-out cancels this saga.
    yield* put(DraftActions.sendingEnded(key, result !== undefined));
  }
  return result;
}

/** Sends the draft of the focused screen's comment bar. `send` returns the bar's state after a success. */
export function* sendDraftFromBar(
  place: string,
  draft: Draft,
  send: SagaGenerator<CommentBarState | undefined>,
): SagaGenerator {
  const screenKey = (yield* select(({ navigation }) => navigation.currentRouteKey)) ?? '';
  const getBarState = () => select((state) => articleDetailActionSelector(state)(screenKey));
  const barState = yield* getBarState();
  const successState = yield* sendDraft(place, draft, send);
  // Do nothing if the user has left the input or started another text in it.
  if (barState !== (yield* getBarState())) return;
  const isFocused = yield* select(({ navigation }) => navigation.currentRouteKey === screenKey);
  const nextState = successState ?? (isFocused ? barState : idle);
  yield* put(ArticleDetailActions.setArticleDetailAction(screenKey, nextState));
}
