import { useCallback } from 'react';
import { useRequireSignIn } from '@/Account';
import { useStore } from '@/Store/hooks';
import { DraftActions } from '../DraftRedux';
import { getSavedHotReply } from '../drafts';
import { HotCommentActions, type HotCommentTarget } from './HotCommentRedux';

/**
 * Returns a function that opens the reply bar for a hot comment. It does nothing while another reply is
 * being sent.
 */
export function useOpenHotReplyBar(): (comment: HotCommentTarget) => void {
  const { dispatch, getState } = useStore();
  const requireSignIn = useRequireSignIn();
  return useCallback(
    (comment) => {
      if (getState().hotComment.hotCommentAction.type === 'pendingReply') return;
      requireSignIn(() => {
        const draft = getSavedHotReply(getState(), comment);
        dispatch(HotCommentActions.setHotCommentAction({ comment, ...draft, type: 'reply' }));
        if (draft) dispatch(DraftActions.draftReturned(draft, 'inField'));
      });
    },
    [dispatch, getState, requireSignIn],
  );
}
