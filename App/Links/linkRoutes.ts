import type { RouteParams } from '@/Navigation/RouteParams';
import { BottomTabRoutes } from '@/Navigation/route';

/** What links say of a channel. */
export type ChannelParams = {
  /** Its label. */
  targetMenuItem?: string;
  /** What it opens. When there is no such channel, this opens by itself. */
  targetLink?: string;
  /** Its id in the links of the menu. */
  channelId?: number | string;
  zoneId?: number;
  timestamp?: number;
};

/** What links ask for in words of their own: the router finds out what to open. */
type Asked = {
  Tabbar1: ChannelParams;
  Service: { targetServiceItem: string; timestamp?: number };
  ActivityScreen: { categoryId: string };
  Coupon: { path: string };
  Tester: { key: string };
  'Do Nothing': undefined;
};

type LinkParams = Omit<RouteParams, keyof Asked> & Asked;

/** Where a link leads: to a screen, with its params, or to what the router has to find. */
export type LinkRoute<Name extends keyof LinkParams = keyof LinkParams> = {
  [One in Name]: {
    readonly routeName: One;
    readonly params: LinkParams[One];
    readonly isForMembers?: true;
  };
}[Name];

export const createRoute = <Name extends keyof LinkParams>(
  routeName: Name,
  params: LinkParams[Name],
): LinkRoute<Name> => ({ routeName, params });

/** By the time, an open screen knows that the same link was followed again. */
export const createTimestampedRoute = <Name extends keyof LinkParams>(
  routeName: Name,
  params: LinkParams[Name],
): LinkRoute<Name> => createRoute(routeName, { ...params, timestamp: Date.now() });

/** Stands for a link that was handled and leads to no screen; recognised by identity. */
export const DO_NOTHING_ROUTE = createRoute('Do Nothing', undefined);

export const createHomeRoute = (channel?: ChannelParams) =>
  createTimestampedRoute(BottomTabRoutes.Home, channel ?? {});

/** What readers write themselves stands among the issues. */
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
/** The whole number with which the text begins. */
export const toNumber = (text: string) => Number.parseInt(text, 10);
