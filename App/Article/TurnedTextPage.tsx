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
export const PagesTurning = createContext(false);

// The start and the end of a turn draw no text anew.
const Page = memo(TextPage);

/** A text that arrives is drawn at once: the reader waits for it. While he turns on, it is drawn between the frames. */
export function TurnedTextPage({ rows, ...props }: ComponentProps<typeof TextPage>) {
  const isTurning = useContext(PagesTurning);
  const [drawn, draw] = useState(rows);
  useLayoutEffect(() => {
    if (isTurning) startTransition(() => draw(rows));
    // The next turn begins with what stands there.
    else draw(rows);
  }, [isTurning, rows]);
  return <Page {...props} rows={isTurning ? drawn : rows} />;
}
