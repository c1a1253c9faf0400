import { BottomTabRoutes } from '@/Navigation/route';
import {
  createArticleRoute,
  createHomeRoute,
  createRoute,
  createTimestampedRoute,
  createUserPostsRoute,
  isNumber,
  type LinkRoute,
  toNumber,
} from './linkRoutes';
import type { Link } from './parseLink';

/** Empty when the link lacks what its screen needs. */
export type Found = LinkRoute | '' | false | undefined;

/** One thing that links lead to: by an address of the app's own, by a page of the publisher, or both. */
export type LinkRecord = {
  /** `zabro://issue?id=9` */
  app?: (query: Link['query'], path: string) => Found;
  /** `https://www.vornix.example/issue/9` */
  page?: (page: Page) => Found;
  /** A guest signs in first. */
  isForMembers?: true;
};

export type Page = {
  /** What follows the first step of the path, empty where it is shorter. */
  name: string;
  detail: string;
  search?: string;
  address: string;
};

const toIssue = (id: string) => createTimestampedRoute('IssueDetail', { issueId: toNumber(id) });
const toLiveEvent = (code?: string) =>
  createTimestampedRoute('LiveEvent', { code, skipSplashAd: true });
const toPhotoStory = (id: string) => createTimestampedRoute('PhotoStoryV2', { articleId: id });
const frontPage = () => createHomeRoute({ channelId: 'homepage' });
const popularNews = () => createHomeRoute({ channelId: 'app_popular' });

const bloggers: LinkRecord = { page: () => createHomeRoute({ channelId: 39 }) };
const readersPosts: LinkRecord = {
  app: ({ name, key }) => createUserPostsRoute({ categoryName: name, categoryId: key }),
};

/** Every link that the app follows to a screen, by the first word of its address. */
export const links = new Map(
  Object.entries<LinkRecord>({
    article: { app: ({ id }, path) => createArticleRoute('ArticleDetail', id ?? path.slice(1)) },
    blog: { app: ({ id }, path) => createArticleRoute('VxGuestDetail', id ?? path.slice(1)) },
    blogger: bloggers,
    bloggers,
    category: { app: ({ id }) => id && createRoute('ActivityScreen', { categoryId: id }) },
    channel: {
      page: ({ name }) =>
        name &&
        createHomeRoute(
          Number.isNaN(Number(name)) ? { targetMenuItem: name } : { channelId: toNumber(name) },
        ),
    },
    coupon: { app: (_, path) => createRoute('Coupon', { path }) },
    hot: { page: popularNews },
    issue: {
      app: ({ id }) => id && toIssue(id),
      page: ({ name }) => (isNumber(name) ? toIssue(name) : createHomeRoute({ channelId: 35 })),
    },
    liveevent: {
      app: ({ code }) => toLiveEvent(code),
      page: ({ name }) => name && toLiveEvent(name),
    },
    menu: {
      app: ({ name, target }) =>
        name && createHomeRoute(target ? { targetLink: target } : { targetMenuItem: name }),
    },
    module: { page: ({ name }) => name === 'hotnews' && popularNews() },
    photostory: {
      app: ({ id }) => id && toPhotoStory(id),
      page: ({ name, address }) =>
        isNumber(name)
          ? toPhotoStory(name)
          : createHomeRoute({ targetLink: address, channelId: 18 }),
    },
    point: { app: () => createRoute('MyMembershipPoint', undefined), isForMembers: true },
    recommend: { page: frontPage },
    search: {
      app: ({ keyword }) => keyword && createTimestampedRoute('Search', { keywords: keyword }),
      page: ({ name, search }) =>
        createTimestampedRoute('Search', { keywords: search || name || undefined }),
    },
    service: { app: ({ name }) => name && createRoute('Service', { targetServiceItem: name }) },
    sns: {
      page({ name, detail }) {
        if (!isNumber(detail)) return undefined;
        if (name === 'issue') return toIssue(detail);
        return (name === 'article' || name === 'a') && createArticleRoute('ArticleDetail', detail);
      },
    },
    tab: { app: ({ name, label }) => tabs.get(name ?? '')?.(label) },
    tag: { page: ({ address }) => createHomeRoute({ targetLink: address }) },
    tester: { app: ({ key }) => key && createRoute('Tester', { key }) },
    ugc: readersPosts,
    ugccategory: readersPosts,
    videodetail: {
      app: ({ id, videoId, version }) =>
        id && createRoute('VideoDetail', { articleId: id, videoId, version }),
    },
    wallet: {
      app: (_, path) => path === '/home' && createRoute('WalletV2', { fromDeepLink: true }),
    },
    webview: { app: ({ url }) => url && createRoute('WebView', { url }) },
    Zb影像: { page: ({ name }) => isNumber(name) && toPhotoStory(name) },
    zone: {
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

const issues = () => createTimestampedRoute(BottomTabRoutes.Issue, {});

/** The tabs as links call them, in both scripts. */
const tabs = new Map(
  Object.entries<(label?: string) => LinkRoute>({
    主页: frontPage,
    主頁: frontPage,
    专题: issues,
    專題: issues,
    我的: () => createTimestampedRoute(BottomTabRoutes.Me, {}),
    通知中心: (label) =>
      createTimestampedRoute('NotificationCenter', label ? { targetMenuItem: label } : {}),
  }),
);
