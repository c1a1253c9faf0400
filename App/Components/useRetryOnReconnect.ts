import { isConnectionError } from '@/Backend/http';
import { useAutoRetry } from '@/Platform/Network/autoRetry';

type Request = {
  isLoading: boolean;
  /** Why the last request failed. */
  problem: string | null;
};

/**
 * For what stays on the page when its request fails: one that broke off with the network is made again.
 * `reload` only asks. What stands there stays, and so does the keyboard; reports tell of readers alone.
 */
export function useRetryOnReconnect({ isLoading, problem }: Request, reload: () => void) {
  const answered = isConnectionError(problem) ? 'failed' : 'loaded';
  useAutoRetry(isLoading ? 'loading' : answered, reload);
}
