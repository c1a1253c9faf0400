import { useEffect, useState } from 'react';
import { useCommentCue } from '@/Comments/views';
import type { VisibilityTracker } from '@/Lists';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import { useScreen } from '@/Navigation/useNavigation';

type Props = {
  threadId: string;
  visibility: VisibilityTracker;
  /** Gives back what takes the wish away. */
  showComments: () => () => void;
};

/** What a page does when the reader comes to see it. By itself, so that the text is not drawn anew for it. */
export function PageSight({ threadId, visibility, showComments }: Props) {
  const isSeen = useIsPageFocused();
  useEffect(() => visibility.setVisible(isSeen), [visibility, isSeen]);

  const { key, routeName, params } = useScreen<'ArticleDetail' | 'VxGuestDetail' | 'VideoDetail'>();
  const [isOpenedForComments] = useState(isSeen && params?.isScrollToCommentSection === true);
  useEffect(() => {
    if (isOpenedForComments) showComments();
  }, [isOpenedForComments, showComments]);
  // Who has gone back to the film of an episode while his comment is sent watches on.
  const isOwnShown = routeName !== 'VideoDetail';
  useCommentCue(key, threadId, isSeen ? showComments : undefined, isOwnShown);
  return null;
}
