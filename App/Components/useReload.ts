import { isCutOff } from '@/Backend/http';
import { useComeback } from '@/Platform/comeback';

type Request = {
  isLoading: boolean;
  /** Why the last request failed. */
  problem: string | null;
};

/**
 * For what stays on the page when its request fails: one that broke off with the network is made again.
 * `reload` only asks. What stands there stays, and so does the keyboard; reports tell of readers alone.
 */
export function useReload({ isLoading, problem }: Request, reload: () => void) {
  const answered = isCutOff(problem) ? 'failed' : 'there';
  useComeback(isLoading ? 'coming' : answered, reload);
}
