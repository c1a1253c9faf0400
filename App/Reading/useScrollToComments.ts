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
  const [isRequested, setIsRequested] = useState(false);
  /** Gives back what takes the wish away. */
  const showComments = useCallback(() => {
    setIsRequested(true);
    return () => setIsRequested(false);
  }, []);

  const firstComment = rows.findIndex(({ section }) => section === 'comments');
  const canScroll = useSyncExternalStore(
    visibility.subscribe,
    () => isRequested && visibility.isSeen(),
  );
  const isScrolling = canScroll && firstComment >= 0;
  /** What is drawn above the comments pushes them down, on a slow phone for some time. */
  const hasLayoutChanged = useRef(true);
  const markLayoutChanged = () => {
    hasLayoutChanged.current = true;
  };
  useEffect(() => {
    if (!isScrolling) return;
    hasLayoutChanged.current = true;
    // The rows up to there are drawn first, and the keyboard takes its room.
    const timer = setInterval(() => {
      if (!hasLayoutChanged.current) return setIsRequested(false);
      hasLayoutChanged.current = false;
      // A slow way would end beside them: pictures and embedded pages on it still grow.
      list.current?.scrollToIndex({ index: firstComment, animated: false });
    }, 500);
    return () => clearInterval(timer);
  }, [isScrolling, firstComment, list]);
  const cancel = () => setIsRequested(false);
  const scrolling = {
    // With fewer rows below it the first comment does not reach the top.
    initialNumToRender: firstComment + 10,
    onContentSizeChange: markLayoutChanged,
    // Until the rows have been measured there is no place to go to.
    onScrollToIndexFailed: markLayoutChanged,
    // A reader who goes his own way is not called back.
    onScrollBeginDrag: cancel,
    // Browsers tell of no drag, but of what does it.
    onTouchMove: cancel,
    onWheel: cancel,
  };
  return { scrollProps: isScrolling ? scrolling : {}, showComments };
}
