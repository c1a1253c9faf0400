import { useState } from 'react';
import { Spinner } from '@/Components/Loading/Spinner';
import { RetryButton, retryButtonHeight } from '@/Components/RetryButton';
import { useSelector } from '@/Store/hooks';
import { isFetchingCommentsSelector } from './CommentSelectors';

type Props = { articleId: string; onRetry: () => void };

/**
 * Shown below a text if its comments failed to load. It doesn't change during automatic retries, and the
 * spinner after a tap is as high as the button: otherwise the end of the text would jump.
 */
export function CommentLoadError({ articleId, onRetry }: Props) {
  const isLoading = useSelector((state) => isFetchingCommentsSelector(state)(articleId));
  const [isRetrying, setIsRetrying] = useState(false);
  if (isRetrying && !isLoading) setIsRetrying(false);
  if (isRetrying) return <Spinner style={{ height: retryButtonHeight }} />;
  const retry = () => {
    onRetry();
    setIsRetrying(true);
  };
  return <RetryButton onPress={retry} />;
}
