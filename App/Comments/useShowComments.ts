import { useCallback, useEffect, useRef, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { articleDetailActionSelector } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import { newCommentIdSelector } from './CommentSelectors';
import { getSendingDraft } from './drafts';

/**
 * Calls `show` when the user starts a comment, or when the user's new comment has been posted. With
 * `showOwnComment: false` a posted comment is ignored. The function returned by `show` is called when the
 * user stops writing.
 */
export function useShowComments(
  screenKey: string,
  articleId: string,
  show: (() => () => void) | undefined,
  showOwnComment = true,
) {
  const type = useSelector((state) => articleDetailActionSelector(state)(screenKey).type);
  const [bar, setBar] = useState({ type, hasStartedComment: type === 'comment' });
  // A rejected comment reopens the input automatically. Don't call `show` for it: the user may be reading
  // something else.
  if (bar.type !== type)
    setBar({ type, hasStartedComment: type === 'comment' && bar.type !== 'pendingComment' });
  const { hasStartedComment } = bar;
  const hasOwnNewComment = useSelector(
    (state) =>
      newCommentIdSelector(state)(articleId) !== null ||
      getSendingDraft(state, articleId) !== undefined,
  );
  /**
   * Whether to show the posted comment: only if the user started it on this page or opened the page
   * afterwards. A comment written in the comment sheet doesn't scroll the page below the sheet.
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

/** Calls `show` for the comment that the user has just posted. */
export function useShowNewComment(articleId: string, show: (() => void) | undefined) {
  const dispatch = useDispatch();
  const newCommentId = useSelector((state) => newCommentIdSelector(state)(articleId));
  useEffect(() => {
    if (newCommentId === null || !show) return;
    show();
    dispatch(CommentActions.didDisplayNewComment(articleId));
  }, [newCommentId, show, dispatch, articleId]);
}
