import { isScreenFocused } from '@/Navigation/shortCut';
import type { StoreState } from '@/Store/state';
import { isRepeatingDeepLink } from './getRouteFromLink';
import type { Link } from './parseLink';

type OpenedLink = { link: string | null; time: number | null };

/** Whether the user has left the screen that this link opened. The app may then open the link again. */
export const hasLeftLinkedScreen = (
  { app: { lastDeepLink }, navigation }: StoreState,
  { link, time }: OpenedLink,
): boolean =>
  link === lastDeepLink.link &&
  Number(time) <= Number(lastDeepLink.time) &&
  !isScreenFocused(navigation, lastDeepLink.screenKey);

/** Whether the link was opened moments ago and its screen is still focused. */
export const isLinkAlreadyOpen = (state: StoreState, link: Link): boolean => {
  const { lastDeepLink } = state.app;
  return isRepeatingDeepLink(link, lastDeepLink) && !hasLeftLinkedScreen(state, lastDeepLink);
};
