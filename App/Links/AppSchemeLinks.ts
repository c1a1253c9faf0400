/*
 * Translates links of the app's own scheme into navigation routes. The host name picks a handler
 * from `hosts`, which builds a route from the query or the path; the `tab` host looks up a second
 * table by name. Handlers return an empty value when something is missing, and `parseUrlScheme`
 * turns that, an unknown host or an unreadable link into `DO_NOTHING_ROUTE`. Callers therefore get
 * a route in each of these cases.
 */
import { t } from '@/I18n/translator';
import { BottomTabRoutes, DO_NOTHING_ROUTE, type Route } from '@/Navigation/route';
import { type CouponAccess, parseCouponUrl } from './CouponLinks';
import { stamped, to, toArticle, toHome, toNumber, toReadersPosts } from './linkRoutes';
import { type ParsedLink, parseLink } from './parseLink';

/** Where a link of the app's own scheme leads. */
export function parseUrlScheme(link: string, coupons?: CouponAccess): Route {
  const { hostname = '', query = {}, pathname = '' } = parseLink(link) ?? {};
  // `||` rather than `??`, because a handler such as `id && to(…)` returns an empty string for an
  // empty parameter.
  const route = hosts.get(hostname)?.(query, pathname, coupons) || DO_NOTHING_ROUTE;
  // No server knows an article or an issue by such an id.
  const isIdBroken = Object.values(route.params ?? {}).includes(Number.NaN);
  // `includes` finds `NaN`, which `indexOf` and `===` would miss.
  return isIdBroken ? DO_NOTHING_ROUTE : route;
}

/** Gives nothing when the link lacks what its screen needs. */
type ToRoute = (
  query: ParsedLink['query'],
  pathname: string,
  coupons?: CouponAccess,
) => Route | '' | undefined;

const readersPosts: ToRoute = ({ name, key }) =>
  toReadersPosts({ categoryName: name, categoryId: key });

/**
 * A `Map` has no inherited keys, so a host called "constructor" finds nothing.
 */
const hosts = new Map(
  Object.entries<ToRoute>({
    // The ID may be in the query or in the path: for the path "/123", `slice(1)` gives "123". The
    // query wins if it has an `id`.
    article: ({ id }, pathname) => toArticle('ArticleDetail', id ?? pathname.slice(1)),
    blog: ({ id }, pathname) => toArticle('VxGuestDetail', id ?? pathname.slice(1)),
    // `name` is required even when `target` is given, but then only `target` is used.
    menu: ({ name, target }) =>
      name && toHome(target ? { targetLink: target } : { targetMenuItem: name }),
    // `tabs` is declared further down, which works because it is read when a link is opened, not
    // while this map is built.
    tab: (query) => query.name && tabs.get(query.name)?.(query, ''),
    liveevent: ({ code }) => to('LiveEvent', stamped({ code, skipSplashAd: true })),
    tag: ({ id }) => id && to('Tag', stamped({ tag: { id: toNumber(id) } })),
    ugc: readersPosts,
    ugccategory: readersPosts,
    // Puts the hash sign in front, so `tag=sea` searches for "#sea".
    ugctag: ({ tag }) => tag && to('UgcSearch', { keyword: `#${tag}` }),
    issue: ({ id }) => id && to('IssueDetail', stamped({ issueId: toNumber(id) })),
    search: ({ keyword }) => keyword && to('Search', stamped({ keywords: keyword })),
    ugcsearch: ({ keyword }) => keyword && to('UgcSearch', { keyword }),
    photostory: ({ id }) => id && to('PhotoStoryV2', stamped({ articleId: id })),
    point: () => to('MyMembershipPoint'),
    ugcpost: ({ id }) => id && to('PostDetail', { postId: id }),
    ugcuser: ({ id }) => id && to('UserProfile', { accountId: id }),
    ugcfanspage: ({ id }) => id && to('FansPage', { fansPageId: id }),
    service: ({ name }) => name && to('Service', { targetServiceItem: name }),
    category: ({ id }) => id && to('ActivityScreen', { categoryId: id }),
    tester: ({ key }) => key && to('Tester', { key }),
    // Needs both IDs; with one of them missing, the link does nothing.
    ticket: ({ eventId, sessionId }) =>
      eventId && sessionId && to('Ticketing', { eventId, sessionId }),
    // Other wallet paths give `undefined` and so lead nowhere.
    wallet: (_, pathname) =>
      pathname === '/home' ? to('WalletV2', { fromDeepLink: true }) : undefined,
    coupon: (_, pathname, coupons) => parseCouponUrl(pathname, coupons),
    videodetail: ({ id, videoId, version }) =>
      id && to('VideoDetail', { articleId: id, videoId, version }),
    videocategory: ({ key }) => key && to('Tabbar3', { categoryId: key }),
    webview: ({ url }) => url && to('WebView', { url }),
  }),
);

/**
 * A function, so that `t` runs for each link and the menu item is named in the language of that
 * moment.
 */
const frontPage: ToRoute = () => toHome({ targetMenuItem: t('recommend') });
const issues: ToRoute = () => to(BottomTabRoutes.Issue, stamped());
const videos: ToRoute = () => to('Tabbar3', stamped());

/** The tabs as links call them, in both scripts. */
const tabs = new Map(
  Object.entries<ToRoute>({
    主页: frontPage,
    主頁: frontPage,
    专题: issues,
    專題: issues,
    我的: () => to(BottomTabRoutes.Me, stamped()),
    视频: videos,
    VeVE: videos,
    ticketing: () => to('Ticketing', stamped()),
    // Without a label the notification center gets no target item.
    通知中心: ({ label }) =>
      to('NotificationCenter', stamped(label ? { targetMenuItem: label } : {})),
  }),
);
