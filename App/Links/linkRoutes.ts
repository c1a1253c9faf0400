import type { RouteParams } from '@/Navigation/RouteParams';
import { BottomTabRoutes } from '@/Navigation/route';

/** How links identify a channel. */
export type ChannelParams = {
  /** The channel's name. */
  targetMenuItem?: string;
  /** The channel's link. If there is no such channel, the link itself is opened. */
  targetLink?: string;
  /** The channel's id in the menu links. */
  channelId?: number | string;
  zoneId?: number;
  timestamp?: number;
};

/** Routes that the link router has to resolve first. */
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

/** The timestamp tells an open screen that the same link was opened again. */
export const createTimestampedRoute = <Name extends keyof LinkParams>(
  routeName: Name,
  params: LinkParams[Name],
): LinkRoute<Name> => createRoute(routeName, { ...params, timestamp: Date.now() });

/** For links that are handled but open no screen. Compare with `===`. */
export const DO_NOTHING_ROUTE = createRoute('Do Nothing', undefined);

export const createHomeRoute = (channel?: ChannelParams) =>
  createTimestampedRoute(BottomTabRoutes.Home, channel ?? {});

/** The posts of users are in the Issue tab. */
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

export const isNumber = (text: string) => /^\d+$/.test(text);
/** Parses the leading digits: "12a" is 12. */
export const toNumber = (text: string) => Number.parseInt(text, 10);
