import { AppConstants } from '@/Backend/AppConstants';
import { BottomTabRoutes, type Route } from '@/Navigation/route';

export const to = (routeName: string, params?: Route['params']): Route => ({ routeName, params });

/** By the time, an open screen knows that the same link was followed again. */
export const stamped = (params?: object) => ({ ...params, timestamp: Date.now() });

/** What links say of a channel. */
export type ChannelParams = {
  /** Its label. */
  targetMenuItem?: string;
  /** What it opens. When there is no such channel, this opens by itself. */
  targetLink?: string;
  /** Its id in the links of the menu. */
  channelId?: number | string;
  zoneId?: number;
};

export type HomeRoute = { routeName: 'Tabbar1'; params: ChannelParams & { timestamp: number } };

/** The Home tab; the router finds the channel in the menu. */
export const toHome = (channel?: ChannelParams): HomeRoute => ({
  routeName: BottomTabRoutes.Home,
  params: stamped(channel),
});

/** Links come to the Home tab by `toHome` alone. */
export const isHomeRoute = (route: Route): route is HomeRoute =>
  route.routeName === BottomTabRoutes.Home;

/** What readers write themselves. */
export const toReadersPosts = (category?: object) =>
  to(AppConstants.IS_UGC_IN_MAIN_TAB ? BottomTabRoutes.Issue : 'UgcHome', stamped(category));

export function toArticle(routeName: 'ArticleDetail' | 'VxGuestDetail', id: string) {
  const articleId = toNumber(id);
  return to(routeName, stamped({ articleId, isSingleArticle: true, openViaDeeplink: articleId }));
}

/** The whole number with which the text begins. */
export const toNumber = (text: string) => Number.parseInt(text, 10);

/** A text whose escapes are broken is taken as it is. */
export function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
