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

/** Whether the pages move under the reader's finger. */
export const IsPagerMovingContext = createContext(false);

// The start and the end of a turn draw no text anew.
const Page = memo(TextPage);

/** A text that arrives is drawn at once: the reader waits for it. While he turns on, it is drawn between the frames. */
export function PagerTextPage({ rows, ...props }: ComponentProps<typeof TextPage>) {
  const isPagerMoving = useContext(IsPagerMovingContext);
  const [deferredRows, setDeferredRows] = useState(rows);
  useLayoutEffect(() => {
    if (isPagerMoving) startTransition(() => setDeferredRows(rows));
    // The next turn begins with what stands there.
    else setDeferredRows(rows);
  }, [isPagerMoving, rows]);
  return <Page {...props} rows={isPagerMoving ? deferredRows : rows} />;
}
