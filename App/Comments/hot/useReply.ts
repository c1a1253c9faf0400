import { useCallback } from 'react';
import { useRequireSignIn } from '@/Account';
import { useStore } from '@/Store/hooks';
import { UnsentActions } from '../UnsentRedux';
import { waitingAnswer } from '../unsentWords';
import { type AnsweredComment, HotCommentActions } from './HotCommentRedux';

/** Opens the bar in which a hot comment is answered. While one answer is on its way no other begins. */
export function useReply(): (comment: AnsweredComment) => void {
  const { dispatch, getState } = useStore();
  const signInFirst = useRequireSignIn();
  return useCallback(
    (comment) => {
      if (getState().hotComment.hotCommentAction.type === 'pendingReply') return;
      signInFirst(() => {
        const words = waitingAnswer(getState(), comment);
        dispatch(HotCommentActions.setHotCommentAction({ comment, ...words, type: 'reply' }));
        if (words) dispatch(UnsentActions.wordsBack(words, 'inField'));
      });
    },
    [dispatch, getState, signInFirst],
  );
}
