import { useState } from 'react';
import { Spinner } from '@/Components/Loading/Spinner';
import { RetryButton, retryButtonHeight } from '@/Components/RetryButton';
import { useSelector } from '@/Store/hooks';
import { isFetchingCommentsSelector } from './CommentSelectors';

type Props = { articleId: string; onRetry: () => void };

/** A retry button. After a tap, a spinner of the same height replaces it, so that the page doesn't jump. */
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
