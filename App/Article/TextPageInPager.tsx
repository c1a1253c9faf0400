import {
  type ComponentProps,
  createContext,
  memo,
  startTransition,
  useContext,
  useLayoutEffect,
  useState,
} from 'react';
import { TextPage } from '@/Reading/views';

/** True from the start of a swipe until the pager has settled. */
export const IsPagerMovingContext = createContext(false);

// Memoize the page. Otherwise the text would re-render whenever a swipe starts or ends.
const Page = memo(TextPage);

/** A `TextPage` in a pager. During a swipe, new rows render with low priority, so that the swipe stays smooth. */
export function TextPageInPager({ rows, ...props }: ComponentProps<typeof TextPage>) {
  const isPagerMoving = useContext(IsPagerMovingContext);
  const [deferredRows, setDeferredRows] = useState(rows);
  useLayoutEffect(() => {
    if (isPagerMoving) startTransition(() => setDeferredRows(rows));
    // Keep `deferredRows` up to date. Otherwise the page would show old rows when the next swipe starts.
    else setDeferredRows(rows);
  }, [isPagerMoving, rows]);
  return <Page {...props} rows={isPagerMoving ? deferredRows : rows} />;
}
