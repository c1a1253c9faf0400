import type { ReactNode } from 'react';
import { NOT_FOUND } from '@/Backend/http';
import { NoSuchArticle } from './NoSuchArticle';
import { RetryButton, type RetryButtonProps } from './RetryButton';
import { useRetryOnReconnect } from './useRetryOnReconnect';

type Props = Omit<RetryButtonProps, 'onPress'> & {
  /** The error of the failed request, or null while the content loads. */
  problem: string | null;
  /** Called when the user taps the retry button. */
  onRetry: () => void;
  /** Called instead of `onRetry` when the app retries automatically. This callback must not track a tap. */
  onAutoRetry?: () => void;
  /** The loading state, usually a skeleton. */
  children: ReactNode;
};

/**
 * Renders a loading state, a retry button or a "not found" message in place of missing content:
 *
 *   if (!issue) {
 *     return <LoadingOrError problem={error} onRetry={load}><IssueDetailSkeleton /></LoadingOrError>;
 *   }
 *
 * Retries automatically when the network is back.
 */
export function LoadingOrError({ problem, onRetry, onAutoRetry, children, ...retryButton }: Props) {
  useRetryOnReconnect({ isLoading: problem === null, problem }, onAutoRetry ?? onRetry);
  if (problem === null) return children;
  return problem === NOT_FOUND ? (
    <NoSuchArticle />
  ) : (
    <RetryButton {...retryButton} onPress={onRetry} />
  );
}
