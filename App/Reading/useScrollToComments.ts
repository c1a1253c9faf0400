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

/** Returns `showComments`, which scrolls to the comments as soon as they have loaded. */
export function useScrollToComments({ list, rows, visibility }: Options) {
  const [isRequested, setIsRequested] = useState(false);
  /** Scrolls to the comments as soon as they have loaded. Returns a function that cancels the scrolling. */
  const showComments = useCallback(() => {
    setIsRequested(true);
    return () => setIsRequested(false);
  }, []);

  const firstComment = rows.findIndex(({ section }) => section === 'comments');
  const canScroll = useSyncExternalStore(
    visibility.subscribe,
    () => isRequested && visibility.isVisible(),
  );
  const isScrolling = canScroll && firstComment >= 0;
  /** Whether new rows may have moved the comments since the last scroll, so that the hook scrolls again. */
  const hasLayoutChanged = useRef(true);
  const markLayoutChanged = () => {
    hasLayoutChanged.current = true;
  };
  useEffect(() => {
    if (!isScrolling) return;
    hasLayoutChanged.current = true;
    // Scroll with a delay, so that the rows above can render and the keyboard can open first.
    const timer = setInterval(() => {
      if (!hasLayoutChanged.current) return setIsRequested(false);
      hasLayoutChanged.current = false;
      // Scroll without an animation. Otherwise images on the way would load and move the comments.
      list.current?.scrollToIndex({ index: firstComment, animated: false });
    }, 500);
    return () => clearInterval(timer);
  }, [isScrolling, firstComment, list]);
  const cancel = () => setIsRequested(false);
  const scrollProps = {
    // Also render the rows below the first comment. Otherwise the list is too short to scroll this comment to
    // the top.
    initialNumToRender: firstComment + 10,
    onContentSizeChange: markLayoutChanged,
    // Scroll again later if the rows have not been measured yet.
    onScrollToIndexFailed: markLayoutChanged,
    // Cancel the automatic scrolling when the user touches the list. Otherwise a button could move away during the tap.
    onTouchStart: cancel,
    // Trackpads and mouse wheels don't send touch events.
    onScrollBeginDrag: cancel,
    onWheel: cancel,
  };
  return { scrollProps: isScrolling ? scrollProps : {}, showComments };
}
