import { isConnectionError } from '@/Backend/http';
import { useAutoRetry } from '@/Platform/Network/autoRetry';

type Request = {
  isLoading: boolean;
  /** The error of the last request. */
  problem: string | null;
};

/**
 * Retries a request that failed with a network error, as soon as the network is back.
 * `retry` must only send the request and not track a tap or change the page, because the user has done nothing.
 */
export function useRetryOnReconnect({ isLoading, problem }: Request, retry: () => void) {
  const state = isConnectionError(problem) ? 'failed' : 'loaded';
  useAutoRetry(isLoading ? 'loading' : state, retry);
}
