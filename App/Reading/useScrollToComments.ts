import {
  type RefObject,
  useCallback,
  useEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import type { FlatListInstance } from 'react-native';
import type { VisibilityTracker } from '@/Lists';
import type { TextRow } from './textRows';

type Options = {
  list: RefObject<FlatListInstance | null>;
  rows: readonly TextRow[];
  visibility: VisibilityTracker;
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
    () => isWanted && visibility.isVisible(),
  );
  const isOnItsWay = mayScroll && first >= 0;
  /** What is drawn above the comments pushes them down, on a slow phone for some time. */
  const hasGrown = useRef(true);
  const grow = () => {
    hasGrown.current = true;
  };
  useEffect(() => {
    if (!isOnItsWay) return;
    hasGrown.current = true;
    // The rows up to there are drawn first, and the keyboard takes its room.
    const timer = setInterval(() => {
      if (!hasGrown.current) return setWanted(false);
      hasGrown.current = false;
      // A slow way would end beside them: pictures and embedded pages on it still grow.
      list.current?.scrollToIndex({ index: first, animated: false });
    }, 500);
    return () => clearInterval(timer);
  }, [isOnItsWay, first, list]);
  const leave = () => setWanted(false);
  const scrolling = {
    // With fewer rows below it the first comment does not reach the top.
    initialNumToRender: first + 10,
    onContentSizeChange: grow,
    // Until the rows have been measured there is no place to go to.
    onScrollToIndexFailed: grow,
    // A reader who goes his own way is not called back.
    onScrollBeginDrag: leave,
    // Browsers tell of no drag, but of what does it.
    onTouchMove: leave,
    onWheel: leave,
  };
  return { scrolling: isOnItsWay ? scrolling : {}, showComments };
}
