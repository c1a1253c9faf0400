import { isStillAt } from '@/Navigation/shortCut';
import type { StoreState } from '@/Store/state';
import type { Link } from './parseLink';
import { isRepeatingDeepLink } from './routeOfLink';

type OpenedLink = { link: string | null; time: number | null };

/** The reader has left the screen to which this link has led him. The same link is a new tap then. */
export const hasGoneOn = (
  { app: { lastDeepLink }, navigation }: StoreState,
  { link, time }: OpenedLink,
): boolean =>
  link === lastDeepLink.link &&
  Number(time) <= Number(lastDeepLink.time) &&
  !isStillAt(navigation, lastDeepLink.screenKey);

/** It has just led the reader to where he still is: once more it does nothing. */
export const isFollowed = (state: StoreState, link: Link): boolean => {
  const { lastDeepLink } = state.app;
  return isRepeatingDeepLink(link, lastDeepLink) && !hasGoneOn(state, lastDeepLink);
};
