import type { RouteParams } from '@/Navigation/RouteParams';
import { BottomTabRoutes } from '@/Navigation/route';

/** The params with which a link identifies a channel. */
export type ChannelParams = {
  /** The channel's name. */
  targetMenuItem?: string;
  /** The channel's link. If the menu has no such channel, the app opens this link instead. */
  targetLink?: string;
  /** The channel's ID, as in the links of the menu. */
  channelId?: number | string;
  zoneId?: number;
  timestamp?: number;
};

/** The params of link routes that aren't screens. The link router converts each of them to the route of a screen. */
type UnresolvedParams = {
  Tabbar1: ChannelParams;
  Service: { targetServiceItem: string; timestamp?: number };
  ActivityScreen: { categoryId: string };
  Coupon: { path: string };
  Tester: { key: string };
  'Do Nothing': undefined;
};

type LinkParams = Omit<RouteParams, keyof UnresolvedParams> & UnresolvedParams;

/** What a link opens: a screen with its params, or a route that the link router resolves. */
export type LinkRoute<Name extends keyof LinkParams = keyof LinkParams> = {
  [RouteName in Name]: {
    readonly routeName: RouteName;
    readonly params: LinkParams[RouteName];
    readonly isForMembers?: true;
  };
}[Name];

export const createRoute = <Name extends keyof LinkParams>(
  routeName: Name,
  params: LinkParams[Name],
): LinkRoute<Name> => ({ routeName, params });

/** Creates a route with the current time, so its params change whenever the user opens the same link again. */
export const createTimestampedRoute = <Name extends keyof LinkParams>(
  routeName: Name,
  params: LinkParams[Name],
): LinkRoute<Name> => createRoute(routeName, { ...params, timestamp: Date.now() });

/** The route of links that the app handles without opening a screen. Compare with `===`. */
export const DO_NOTHING_ROUTE = createRoute('Do Nothing', undefined);

export const createHomeRoute = (channel?: ChannelParams) =>
  createTimestampedRoute(BottomTabRoutes.Home, channel ?? {});

/** Creates a route to the Issue tab, which contains the posts of users. */
export const createUserPostsRoute = (category?: RouteParams['Tabbar2']) =>
  createTimestampedRoute(BottomTabRoutes.Issue, category ?? {});

export function createArticleRoute(routeName: 'ArticleDetail' | 'VxGuestDetail', id: string) {
  const articleId = toNumber(id);
  return createTimestampedRoute(routeName, {
    articleId,
    isSingleArticle: true,
    openViaDeeplink: articleId,
  });
}

export const isNumeric = (text: string) => /^\d+$/.test(text);
/** Parses the digits at the start of a text: "12a" becomes 12. */
export const toNumber = (text: string) => Number.parseInt(text, 10);
