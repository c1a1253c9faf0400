import { useCallback, useEffect, useRef } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { articleDetailActionSelector } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import { newCommentIdSelector } from './CommentSelectors';
import { getDraft } from './DraftRedux';

/**
 * Calls `showComments` when the user starts a comment, and its cleanup function when the user stops writing.
 *
 * `showOwnComment`: whether to call `showComments` again when the comment has been posted.
 */
export function useShowCommentsWhileWriting(
  screenKey: string,
  articleId: string,
  showComments: (() => () => void) | undefined,
  showOwnComment = true,
) {
  const isCommenting = useSelector(
    (state) => articleDetailActionSelector(state)(screenKey).type === 'comment',
  );
  const hasOwnNewComment = useSelector(
    (state) =>
      newCommentIdSelector(state)(articleId) !== null ||
      getDraft(state, articleId).isSending === true,
  );
  /** False for comments from the comment sheet, because the page below the sheet must not scroll. */
  const shouldShowOwnRef = useRef(hasOwnNewComment);
  useEffect(() => {
    if (!isCommenting || !showComments) return;
    shouldShowOwnRef.current = true;
    return showComments();
  }, [isCommenting, showComments]);
  const showOwnOnce = useCallback(() => {
    if (shouldShowOwnRef.current && showOwnComment) showComments?.();
    shouldShowOwnRef.current = false;
  }, [showComments, showOwnComment]);
  useNewCommentListener(articleId, showComments && showOwnOnce);
}

/** Runs a callback when the server has posted the user's new comment. */
export function useNewCommentListener(articleId: string, onNewComment: (() => void) | undefined) {
  const dispatch = useDispatch();
  const newCommentId = useSelector((state) => newCommentIdSelector(state)(articleId));
  useEffect(() => {
    if (newCommentId === null || !onNewComment) return;
    onNewComment();
    dispatch(CommentActions.didDisplayNewComment(articleId));
  }, [newCommentId, onNewComment, dispatch, articleId]);
}
