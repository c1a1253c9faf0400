/*
 * Maps the first part of a link to functions that build its route, with one table for app links
 * and web pages. The router looks up a definition, calls its `app` or `page` function and takes a
 * falsy result as "no route here": an app link then does nothing, while a web page goes on to the
 * article patterns and finally opens by its URL. Tab links take a second lookup in `tabs`. That
 * table may stand below `links` because it is read only when a link is parsed.
 */
import { BottomTabRoutes } from '@/Navigation/route';
import {
  createArticleRoute,
  createHomeRoute,
  createRoute,
  createTimestampedRoute,
  createUserPostsRoute,
  isNumeric,
  type LinkRoute,
  toNumber,
} from './linkRoutes';
import type { Link } from './parseLink';

/** The route that a link opens. Falsy if the link lacks a required parameter. */
export type LinkTarget = LinkRoute | '' | false | undefined;

/** Converts a link to a route: `app` for app links, `page` for pages of the publisher. */
export type LinkDefinition = {
  /** `zabro://issue?id=9` */
  app?: (query: Link['query'], path: string) => LinkTarget;
  /** `https://www.vornix.example/issue/9` */
  page?: (page: Page) => LinkTarget;
  /** Guests have to sign in first. */
  isForMembers?: true;
};

export type Page = {
  /** The second segment of the path, or an empty string. */
  name: string;
  /** The third segment of the path, or an empty string. */
  detail: string;
  search?: string;
  /**
   * Handlers pass it on as `targetLink` where the app should open the page itself.
   */
  url: string;
};

/**
 * Text without leading digits gives the ID `NaN`. For app links the router turns that into
 * `DO_NOTHING_ROUTE`; the page functions test the text with `isNumeric` first.
 */
const createIssueRoute = (id: string) =>
  createTimestampedRoute('IssueDetail', { issueId: toNumber(id) });
const createLiveEventRoute = (code?: string) =>
  createTimestampedRoute('LiveEvent', { code, skipSplashAd: true });
/**
 * The ID stays a string here, unlike that of an issue.
 */
const createPhotoStoryRoute = (id: string) =>
  createTimestampedRoute('PhotoStoryV2', { articleId: id });
/**
 * A function and not a constant, so that each link gets a route with its own timestamp.
 */
const createFrontPageRoute = () => createHomeRoute({ channelId: 'homepage' });
const createPopularNewsRoute = () => createHomeRoute({ channelId: 'app_popular' });

const bloggers: LinkDefinition = { page: () => createHomeRoute({ channelId: 39 }) };
const userPosts: LinkDefinition = {
  // Both values are optional: without them the link still opens the tab, just without a category.
  app: ({ name, key }) => createUserPostsRoute({ categoryName: name, categoryId: key }),
};

/** All links that open a screen, keyed by the host of the app link or the first path segment of the web page. */
export const links = new Map(
  Object.entries<LinkDefinition>({
    article: { app: ({ id }, path) => createArticleRoute('ArticleDetail', id ?? path.slice(1)) },
    blog: { app: ({ id }, path) => createArticleRoute('VxGuestDetail', id ?? path.slice(1)) },
    blogger: bloggers,
    bloggers,
    category: { app: ({ id }) => id && createRoute('ActivityScreen', { categoryId: id }) },
    channel: {
      // "/channel/12" selects by the ID 12 and "/channel/sports" by the name "sports". Without a
      // name there is no route.
      page: ({ name }) =>
        name &&
        createHomeRoute(
          Number.isNaN(Number(name)) ? { targetMenuItem: name } : { channelId: toNumber(name) },
        ),
    },
    coupon: { app: (_, path) => createRoute('Coupon', { path }) },
    hot: { page: createPopularNewsRoute },
    issue: {
      app: ({ id }) => id && createIssueRoute(id),
      // Returns a route in either case, so "/issue/99" never reaches the rule that would take it
      // for article 99.
      page: ({ name }) =>
        isNumeric(name) ? createIssueRoute(name) : createHomeRoute({ channelId: 35 }),
    },
    liveevent: {
      // An app link opens the screen even without a code, whereas the web page needs one.
      app: ({ code }) => createLiveEventRoute(code),
      page: ({ name }) => name && createLiveEventRoute(name),
    },
    menu: {
      // The name is required even if `target` is given, but then only the target is passed on.
      app: ({ name, target }) =>
        name && createHomeRoute(target ? { targetLink: target } : { targetMenuItem: name }),
    },
    module: { page: ({ name }) => name === 'hotnews' && createPopularNewsRoute() },
    photostory: {
      app: ({ id }) => id && createPhotoStoryRoute(id),
      // The fallback carries both the channel and the page's URL, so the URL can open if the menu
      // has no channel 18.
      page: ({ name, url }) =>
        isNumeric(name)
          ? createPhotoStoryRoute(name)
          : createHomeRoute({ targetLink: url, channelId: 18 }),
    },
    point: { app: () => createRoute('MyMembershipPoint', undefined), isForMembers: true },
    recommend: { page: createFrontPageRoute },
    search: {
      app: ({ keyword }) => keyword && createTimestampedRoute('Search', { keywords: keyword }),
      // The query wins over the path: "/search/xyz?q=A%26B" searches for "A&B". An empty keyword
      // becomes undefined, and the screen still opens.
      page: ({ name, search }) =>
        createTimestampedRoute('Search', { keywords: search || name || undefined }),
    },
    service: { app: ({ name }) => name && createRoute('Service', { targetServiceItem: name }) },
    sns: {
      page({ name, detail }) {
        // The page then goes on to the article rule, which looks at the second segment: "/sns/7"
        // opens article 7.
        if (!isNumeric(detail)) return undefined;
        if (name === 'issue') return createIssueRoute(detail);
        return (name === 'article' || name === 'a') && createArticleRoute('ArticleDetail', detail);
      },
    },
    tab: { app: ({ name, label }) => tabs.get(name ?? '')?.(label) },
    tag: { page: ({ url }) => createHomeRoute({ targetLink: url }) },
    tester: { app: ({ key }) => key && createRoute('Tester', { key }) },
    ugc: userPosts,
    ugccategory: userPosts,
    videodetail: {
      app: ({ id, videoId, version }) =>
        id && createRoute('VideoDetail', { articleId: id, videoId, version }),
    },
    wallet: {
      // The path keeps its leading slash, and any other path makes the link do nothing.
      app: (_, path) => path === '/home' && createRoute('WalletV2', { fromDeepLink: true }),
    },
    webview: { app: ({ url }) => url && createRoute('WebView', { url }) },
    Zb影像: { page: ({ name }) => isNumeric(name) && createPhotoStoryRoute(name) },
    zone: {
      // The checks depend on their order. "/zone/7" has no detail and ends as zone 7,
      // "/zone/issue/x" opens channel 35, "/zone/16/food" opens the service "food", and in
      // "/zone/2/abc" just "abc" counts, as the channel's name.
      page({ name, detail }) {
        if (!name) return createHomeRoute();
        if (!detail) return createHomeRoute({ zoneId: toNumber(name) });
        if (name === 'issue') return createHomeRoute({ channelId: 35 });
        if (name === '16' || name === '17') {
          return createTimestampedRoute('Service', { targetServiceItem: detail });
        }
        return createHomeRoute({ targetMenuItem: detail });
      },
    },
  }),
);

const createIssueTabRoute = () => createTimestampedRoute(BottomTabRoutes.Issue, {});

/** The routes of the tabs, keyed by their names in links, in simplified and traditional Chinese. */
const tabs = new Map(
  Object.entries<(label?: string) => LinkRoute>({
    主页: createFrontPageRoute,
    主頁: createFrontPageRoute,
    专题: createIssueTabRoute,
    專題: createIssueTabRoute,
    我的: () => createTimestampedRoute(BottomTabRoutes.Me, {}),
    // The only tab that uses the label. Without one, the params hold nothing but the timestamp.
    通知中心: (label) =>
      createTimestampedRoute('NotificationCenter', label ? { targetMenuItem: label } : {}),
  }),
);
