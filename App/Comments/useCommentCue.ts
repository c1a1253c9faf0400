import { useEffect } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { articleDetailActionSelector } from './ArticleDetailRedux';
import { CommentActions } from './CommentRedux';
import { newCommentIdSelector } from './CommentSelectors';

/**
 * Tells the screen that the reader wants to see the comments: he begins to write one, or his own is there.
 * What `show` gives back is called when he no longer writes.
 */
export function useCommentCue(
  screenKey: string,
  articleId: string,
  show: (() => () => void) | undefined,
) {
  const dispatch = useDispatch();
  const isWriting = useSelector(
    (state) => articleDetailActionSelector(state)(screenKey).type === 'comment',
  );
  const newCommentId = useSelector((state) => newCommentIdSelector(state)(articleId));
  useEffect(() => {
    if (isWriting) return show?.();
  }, [isWriting, show]);
  useEffect(() => {
    if (newCommentId === null || !show) return;
    show();
    dispatch(CommentActions.didDisplayNewComment(articleId));
  }, [newCommentId, show, dispatch, articleId]);
}
