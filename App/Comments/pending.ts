import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { put, type Steps, select } from '@/Store/effects';
import type { ArticleDetailAction } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import { errorMessageFromCode } from './resultCodes';

const { setArticleDetailAction } = ArticleDetailActions;

/**
 * Shows in the comment bar of the screen in front that something is being sent. What is given back ends
 * that, and says whether it could: once the reader has left or does something else there, it is his again.
 */
export function* showPending(
  pending: ArticleDetailAction,
): Steps<(next: ArticleDetailAction) => Steps<boolean>> {
  const key = (yield* select(({ ui }) => ui.articleDetail.keySeq().last())) ?? '';
  yield* put(setArticleDetailAction(key, pending));
  return function* (next) {
    const now = yield* select((state) => articleDetailActionSelector(state)(key));
    if (now === pending) yield* put(setArticleDetailAction(key, next));
    return now === pending;
  };
}

/** Says what the service means by its code. */
export function* tellCode(code: string, type: 'ERROR' | 'SUCCESS' = 'ERROR'): Steps {
  const language = yield* select((state) => state.language.current);
  yield* put(ToastrActions.addToast(errorMessageFromCode(code, language), type));
}
