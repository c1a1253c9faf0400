import { isStillOnScreen } from '@/Navigation/shortCut';
import type { StoreState } from '@/Store/state';
import { isRepeatingDeepLink } from './getRouteFromLink';
import type { Link } from './parseLink';

type OpenedLink = { link: string | null; time: number | null };

/** The reader has left the screen to which this link has led him. The same link is a new tap then. */
export const hasLeftLinkedScreen = (
  { app: { lastDeepLink }, navigation }: StoreState,
  { link, time }: OpenedLink,
): boolean =>
  link === lastDeepLink.link &&
  Number(time) <= Number(lastDeepLink.time) &&
  !isStillOnScreen(navigation, lastDeepLink.screenKey);

/** It has just led the reader to where he still is: once more it does nothing. */
export const isLinkAlreadyOpen = (state: StoreState, link: Link): boolean => {
  const { lastDeepLink } = state.app;
  return isRepeatingDeepLink(link, lastDeepLink) && !hasLeftLinkedScreen(state, lastDeepLink);
};
