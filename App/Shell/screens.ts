/*
 * Merges the screen tables of the features into one map and finds a component there by route name.
 * Each entry is a function that is called only when its screen is needed and then returns the
 * component. `CurrentRouteScreen` takes the name from the navigator, so it has to be rendered
 * inside a route. If two tables used the same route name, the later one in the list would win
 * without an error.
 */
import { useRoute } from '@react-navigation/native';
import { type ComponentType, createElement } from 'react';
import { accountScreens } from '@/Account/screens';
import { articleScreens } from '@/Article/screens';
import { bookmarksScreens } from '@/Bookmarks/screens';
import { commentsScreens } from '@/Comments/screens';
import { feedbackScreens } from '@/Feedback/screens';
import { guestColumnScreens } from '@/GuestColumn/screens';
import { listsScreens } from '@/Lists/screens';
import { meScreens } from '@/Me/screens';
import { memberQrCodeScreens } from '@/Membership/MemberQrCode/screens';
import { pointsScreens } from '@/Membership/Points/screens';
import { redeemScreens } from '@/Membership/Redeem/screens';
import { referralScreens } from '@/Membership/Referral/screens';
import { scannerScreens } from '@/Membership/Scanner/screens';
import { ticketsScreens } from '@/Membership/Tickets/screens';
import { transferScreens } from '@/Membership/Transfer/screens';
import { walletScreens } from '@/Membership/Wallet/screens';
import type { Screens } from '@/Navigation/feature';
import { notificationsScreens } from '@/Notifications/screens';
import { photoStoryScreens } from '@/PhotoStory/screens';
import { searchScreens } from '@/Search/screens';
import { settingsScreens } from '@/Settings/screens';
import { testersScreens } from '@/Testers/screens';
import { videoScreens } from '@/Video/screens';
import { webScreens } from '@/Web/screens';

export { GlobalOverlays } from './GlobalOverlays';

/** All screens that aren't visible at startup, by route name. */
const screens = new Map(
  Object.entries<Screens[keyof Screens]>({
    ...accountScreens,
    ...articleScreens,
    ...bookmarksScreens,
    ...commentsScreens,
    ...feedbackScreens,
    ...guestColumnScreens,
    ...listsScreens,
    ...meScreens,
    ...memberQrCodeScreens,
    ...pointsScreens,
    ...redeemScreens,
    ...referralScreens,
    ...scannerScreens,
    ...ticketsScreens,
    ...transferScreens,
    ...walletScreens,
    ...notificationsScreens,
    ...photoStoryScreens,
    ...searchScreens,
    ...settingsScreens,
    ...testersScreens,
    ...videoScreens,
    ...webScreens,
  }),
);

/**
 * Throws for a name that no table contains, so that the error shows the route name.
 */
export function getScreenComponent(routeName: string): ComponentType {
  // A `Map` finds only the names put into it, while a plain object would also find inherited ones
  // such as `constructor`.
  const screen = screens.get(routeName);
  if (!screen) throw new Error(`No module has a screen for ${routeName}`);
  // The function runs at each lookup, so it has to return the same component each time. With a new
  // one, React would unmount the screen and lose its state.
  return screen();
}

/** Renders the screen of the current route. Used in browsers, where the screens load after the routes. */
export const CurrentRouteScreen = () => createElement(getScreenComponent(useRoute().name));
