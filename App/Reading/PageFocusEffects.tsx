import { useEffect, useState } from 'react';
import { useShowComments } from '@/Comments/views';
import type { VisibilityTracker } from '@/Lists';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import { useScreen } from '@/Navigation/useNavigation';

type Props = {
  threadId: string;
  visibility: VisibilityTracker;
  /** Scrolls to the comments. Returns a function that cancels the scrolling. */
  showComments: () => () => void;
};

/**
 * Runs the effects that depend on whether the page is focused. A separate component, so that the text
 * doesn't re-render when the focus changes.
 */
export function PageFocusEffects({ threadId, visibility, showComments }: Props) {
  const isFocused = useIsPageFocused();
  useEffect(() => visibility.setVisible(isFocused), [visibility, isFocused]);

  const { key, routeName, params } = useScreen<'ArticleDetail' | 'VxGuestDetail' | 'VideoDetail'>();
  const [isOpenedForComments] = useState(isFocused && params?.isScrollToCommentSection === true);
  useEffect(() => {
    if (isOpenedForComments) showComments();
  }, [isOpenedForComments, showComments]);
  // The user may have returned to the video while the comment is being sent, so don't scroll away from it.
  const showOwnComment = routeName !== 'VideoDetail';
  useShowComments(key, threadId, isFocused ? showComments : undefined, showOwnComment);
  return null;
}
