import type { ReactNode } from 'react';
import { NOT_FOUND } from '@/Backend/http';
import { NoSuchArticle } from './NoSuchArticle';
import { RetryButton, type RetryButtonProps } from './RetryButton';
import { useRetryOnReconnect } from './useRetryOnReconnect';

type Props = RetryButtonProps & {
  /** Why it is not here, as the request for it says; null while it is on its way. */
  problem: string | null;
  /** Asks for it and does nothing else, where a tap does more: nobody has done anything when the app asks again. */
  onAutoRetry?: () => void;
  /** The sign of loading. */
  children: ReactNode;
};

/**
 * Stands in the place of what is not here yet, or never will be, and says which of the two it is:
 *
 *   if (!issue) return <LoadingOrError problem={error} onPress={load}><IssueDetailSkeleton /></LoadingOrError>;
 *
 * What broke off with the network is asked for again when that is back.
 */
export function LoadingOrError({ problem, onAutoRetry, children, ...tryAgain }: Props) {
  useRetryOnReconnect({ isLoading: problem === null, problem }, onAutoRetry ?? tryAgain.onPress);
  if (problem === null) return children;
  return problem === NOT_FOUND ? <NoSuchArticle /> : <RetryButton {...tryAgain} />;
}
