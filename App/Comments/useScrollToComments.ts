import { type RefObject, useCallback, useEffect, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { useCommentCue } from './useCommentCue';

type Options = {
  /** The key of the screen's route. */
  screenKey: string;
  /** What the comments are about. */
  articleId: string;
  list: RefObject<FlatListInstance | null>;
  /** Where the rows of the comments begin in the list; -1 while there are none. */
  first: number;
  isSeen: boolean;
  /** The screen was opened for the comments. */
  isWantedAtFirst?: boolean;
};

/**
 * Brings the comments to the top when the reader wants to see them; for as long as he writes, and on a
 * screen that was opened for them, the wish waits until they are there. Give the result to the list.
 */
export function useScrollToComments({
  screenKey,
  articleId,
  list,
  first,
  isSeen,
  isWantedAtFirst = false,
}: Options) {
  const [isWanted, setWanted] = useState(isWantedAtFirst);
  const want = useCallback(() => {
    setWanted(true);
    return () => setWanted(false);
  }, []);
  useCommentCue(screenKey, articleId, isSeen ? want : undefined);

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
