import { useCallback, useEffect, useRef, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { articleDetailActionSelector } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import { newCommentIdSelector } from './CommentSelectors';
import { getSendingDraft } from './drafts';

/**
 * Tells the screen that the reader wants to see the comments: he begins to write one, or his own is there. Where
 * `isOwnShown` is false, his own moves nobody. What `show` gives back is called when he no longer writes.
 */
export function useShowComments(
  screenKey: string,
  articleId: string,
  show: (() => () => void) | undefined,
  showOwnComment = true,
) {
  const type = useSelector((state) => articleDetailActionSelector(state)(screenKey).type);
  const [bar, setBar] = useState({ type, hasStartedComment: type === 'comment' });
  // What is refused opens the field again: he has not asked for that, and may read elsewhere by now.
  if (bar.type !== type)
    setBar({ type, hasStartedComment: type === 'comment' && bar.type !== 'pendingComment' });
  const { hasStartedComment } = bar;
  const hasOwnNewComment = useSelector(
    (state) =>
      newCommentIdSelector(state)(articleId) !== null ||
      getSendingDraft(state, articleId) !== undefined,
  );
  /**
   * Who comes back to his comment, or before it has arrived, is shown it. Who wrote it in the sheet over the
   * pictures reads on here: nobody calls him away when it has come.
   */
  const shouldShowOwnRef = useRef(hasOwnNewComment);
  useEffect(() => {
    if (!hasStartedComment || !show) return;
    shouldShowOwnRef.current = true;
    return show();
  }, [hasStartedComment, show]);
  const showOwnOnce = useCallback(() => {
    if (shouldShowOwnRef.current && showOwnComment) show?.();
    shouldShowOwnRef.current = false;
  }, [show, showOwnComment]);
  useShowNewComment(articleId, show && showOwnOnce);
}

/** Has the comment shown that the reader has just written. */
export function useShowNewComment(articleId: string, show: (() => void) | undefined) {
  const dispatch = useDispatch();
  const newCommentId = useSelector((state) => newCommentIdSelector(state)(articleId));
  useEffect(() => {
    if (newCommentId === null || !show) return;
    show();
    dispatch(CommentActions.didDisplayNewComment(articleId));
  }, [newCommentId, show, dispatch, articleId]);
}
