import { type RefObject, useCallback, useEffect, useState, useSyncExternalStore } from 'react';
import type { FlatListInstance } from 'react-native';
import type { Visibility } from '@/Lists';
import type { TextRow } from './textRows';

type Options = {
  list: RefObject<FlatListInstance | null>;
  rows: readonly TextRow[];
  visibility: Visibility;
};

/** Brings the comments to the top for a reader who wants to see them. The wish waits until they are there. */
export function useScrollToComments({ list, rows, visibility }: Options) {
  const [isWanted, setWanted] = useState(false);
  /** Gives back what takes the wish away. */
  const showComments = useCallback(() => {
    setWanted(true);
    return () => setWanted(false);
  }, []);

  const first = rows.findIndex(({ section }) => section === 'comments');
  const mayScroll = useSyncExternalStore(
    visibility.subscribe,
    () => isWanted && visibility.isSeen(),
  );
  const isOnItsWay = mayScroll && first >= 0;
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
  return { scrolling: isOnItsWay ? { initialNumToRender: first + 10 } : {}, showComments };
}
