import { useState } from 'react';
import { useWhenTrue } from '@/Components/useWhenTrue';
import type { VideoPlayerProps } from './playerProps';

type Options = Pick<VideoPlayerProps, 'starts'> & {
  /** It would play without a tap. Only then it looks where it stands. */
  isWaiting: boolean;
  /** The reader sees its page. */
  isSeen: boolean;
};

/**
 * Whether a film that waits has to start now. Out of sight it would be over when the reader comes, and its advertiser
 * would pay for what nobody saw. `sight` is for the `InView` around its still.
 */
export function useDue({ starts = 'inSight', isWaiting, isSeen }: Options) {
  const [isReached, setReached] = useState(false);
  const [isReturn, setReturn] = useState(false);
  useWhenTrue(!isSeen, () => {
    setReached(false);
    setReturn(true);
  });
  const mayStart = isWaiting && isSeen && starts !== 'later';
  const isDue = mayStart && (isReached || (starts === 'withPage' && !isReturn));
  return { isDue, sight: { isActive: mayStart && !isDue, onChange: setReached } };
}
