import { useEffect, useState } from 'react';
import { useShowCommentsWhileWriting } from '@/Comments/views';
import type { VisibilityTracker } from '@/Lists';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import { useScreen } from '@/Navigation/useNavigation';

type Props = {
  threadId: string;
  visibility: VisibilityTracker;
  /** Scrolls to the comments. Returns a function that cancels the scrolling. */
  showComments: () => () => void;
};

/** Handles focus changes of a page. A separate component, so that a focus change doesn't re-render the text. */
export function PageFocusEffects({ threadId, visibility, showComments }: Props) {
  const isFocused = useIsPageFocused();
  useEffect(() => visibility.setVisible(isFocused), [visibility, isFocused]);

  const { key, routeName, params } = useScreen<'ArticleDetail' | 'VxGuestDetail' | 'VideoDetail'>();
  const [isOpenedForComments] = useState(isFocused && params?.isScrollToCommentSection === true);
  useEffect(() => {
    if (isOpenedForComments) showComments();
  }, [isOpenedForComments, showComments]);
  // Don't scroll to the new comment on video pages, because the user may be watching the video.
  const showOwnComment = routeName !== 'VideoDetail';
  useShowCommentsWhileWriting(key, threadId, isFocused ? showComments : undefined, showOwnComment);
  return null;
}
