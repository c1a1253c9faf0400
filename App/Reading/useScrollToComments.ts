import { type RefObject, useCallback, useEffect, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { useCommentCue } from '@/Comments/views';
import { useScreen } from '@/Navigation/useNavigation';
import type { TextRow } from './textRows';

type Options = {
  list: RefObject<FlatListInstance | null>;
  rows: readonly TextRow[];
  threadId: string;
  isSeen: boolean;
};

/**
 * Brings the comments to the top when the reader wants to see them. The wish waits until they are there; one
 * that came with writing ends with it.
 */
export function useScrollToComments({ list, rows, threadId, isSeen }: Options) {
  const { key, params } = useScreen<'ArticleDetail' | 'VxGuestDetail' | 'VideoDetail'>();
  const [isWanted, setWanted] = useState(isSeen && params?.isScrollToCommentSection === true);
  const want = useCallback(() => {
    setWanted(true);
    return () => setWanted(false);
  }, []);
  useCommentCue(key, threadId, isSeen ? want : undefined);

  const first = rows.findIndex(({ section }) => section === 'comments');
  const isOnItsWay = isWanted && isSeen && first >= 0;
  useEffect(() => {
    if (!isOnItsWay) return;
    // The rows up to there are drawn first, and the keyboard takes its room.
    const timer = setTimeout(() => {
      // A slow way would end beside them: pictures and embedded pages on it still grow.
      list.current?.scrollToIndex({ index: first, animated: false });
      setWanted(false);
    }, 500);
    return () => clearTimeout(timer);
  }, [isOnItsWay, first, list]);
  // With fewer rows below it the first comment does not reach the top.
  return isOnItsWay ? { initialNumToRender: first + 10 } : {};
}
