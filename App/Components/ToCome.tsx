import type { ReactNode } from 'react';
import { NOT_FOUND } from '@/Backend/http';
import { NoSuchArticle } from './NoSuchArticle';
import { TryAgain, type TryAgainProps } from './TryAgain';
import { useReload } from './useReload';

type Props = TryAgainProps & {
  /** Why it is not here, as the request for it says; null while it is on its way. */
  problem: string | null;
  /** Asks for it and does nothing else, where a tap does more: nobody has done anything when the app asks again. */
  ask?: () => void;
  /** The sign of loading. */
  children: ReactNode;
};

/**
 * Stands in the place of what is not here yet, or never will be, and says which of the two it is:
 *
 *   if (!issue) return <ToCome problem={error} onPress={load}><IssueDetailSkeleton /></ToCome>;
 *
 * What broke off with the network is asked for again when that is back.
 */
export function ToCome({ problem, ask, children, ...tryAgain }: Props) {
  useReload({ isLoading: problem === null, problem }, ask ?? tryAgain.onPress);
  if (problem === null) return children;
  return problem === NOT_FOUND ? <NoSuchArticle /> : <TryAgain {...tryAgain} />;
}
