import { BottomTabRoutes } from '@/Navigation/route';
import {
  isNumber,
  type LinkRoute,
  stampedTo,
  to,
  toArticle,
  toHome,
  toNumber,
  toReadersPosts,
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

const toIssue = (id: string) => stampedTo('IssueDetail', { issueId: toNumber(id) });
const toLiveEvent = (code?: string) => stampedTo('LiveEvent', { code, skipSplashAd: true });
const toPhotoStory = (id: string) => stampedTo('PhotoStoryV2', { articleId: id });
const frontPage = () => toHome({ channelId: 'homepage' });
const popularNews = () => toHome({ channelId: 'app_popular' });

const bloggers: LinkRecord = { page: () => toHome({ channelId: 39 }) };
const readersPosts: LinkRecord = {
  app: ({ name, key }) => toReadersPosts({ categoryName: name, categoryId: key }),
};

/** Every link that the app follows to a screen, by the first word of its address. */
export const links = new Map(
  Object.entries<LinkRecord>({
    article: { app: ({ id }, path) => toArticle('ArticleDetail', id ?? path.slice(1)) },
    blog: { app: ({ id }, path) => toArticle('VxGuestDetail', id ?? path.slice(1)) },
    blogger: bloggers,
    bloggers,
    category: { app: ({ id }) => id && to('ActivityScreen', { categoryId: id }) },
    channel: {
      page: ({ name }) =>
        name &&
        toHome(
          Number.isNaN(Number(name)) ? { targetMenuItem: name } : { channelId: toNumber(name) },
        ),
    },
    coupon: { app: (_, path) => to('Coupon', { path }) },
    hot: { page: popularNews },
    issue: {
      app: ({ id }) => id && toIssue(id),
      page: ({ name }) => (isNumber(name) ? toIssue(name) : toHome({ channelId: 35 })),
    },
    liveevent: {
      app: ({ code }) => toLiveEvent(code),
      page: ({ name }) => name && toLiveEvent(name),
    },
    menu: {
      app: ({ name, target }) =>
        name && toHome(target ? { targetLink: target } : { targetMenuItem: name }),
    },
    module: { page: ({ name }) => name === 'hotnews' && popularNews() },
    photostory: {
      app: ({ id }) => id && toPhotoStory(id),
      page: ({ name, address }) =>
        isNumber(name) ? toPhotoStory(name) : toHome({ targetLink: address, channelId: 18 }),
    },
    point: { app: () => to('MyMembershipPoint', undefined), isForMembers: true },
    recommend: { page: frontPage },
    search: {
      app: ({ keyword }) => keyword && stampedTo('Search', { keywords: keyword }),
      page: ({ name, search }) => stampedTo('Search', { keywords: search || name || undefined }),
    },
    service: { app: ({ name }) => name && to('Service', { targetServiceItem: name }) },
    sns: {
      page({ name, detail }) {
        if (!isNumber(detail)) return undefined;
        if (name === 'issue') return toIssue(detail);
        return (name === 'article' || name === 'a') && toArticle('ArticleDetail', detail);
      },
    },
    tab: { app: ({ name, label }) => tabs.get(name ?? '')?.(label) },
    tag: { page: ({ address }) => toHome({ targetLink: address }) },
    tester: { app: ({ key }) => key && to('Tester', { key }) },
    ugc: readersPosts,
    ugccategory: readersPosts,
    videodetail: {
      app: ({ id, videoId, version }) =>
        id && to('VideoDetail', { articleId: id, videoId, version }),
    },
    wallet: { app: (_, path) => path === '/home' && to('WalletV2', { fromDeepLink: true }) },
    webview: { app: ({ url }) => url && to('WebView', { url }) },
    Zb影像: { page: ({ name }) => isNumber(name) && toPhotoStory(name) },
    zone: {
      page({ name, detail }) {
        if (!name) return toHome();
        if (!detail) return toHome({ zoneId: toNumber(name) });
        if (name === 'issue') return toHome({ channelId: 35 });
        if (name === '16' || name === '17') {
          return stampedTo('Service', { targetServiceItem: detail });
        }
        return toHome({ targetMenuItem: detail });
      },
    },
  }),
);

const issues = () => stampedTo(BottomTabRoutes.Issue, {});

/** The tabs as links call them, in both scripts. */
const tabs = new Map(
  Object.entries<(label?: string) => LinkRoute>({
    主页: frontPage,
    主頁: frontPage,
    专题: issues,
    專題: issues,
    我的: () => stampedTo(BottomTabRoutes.Me, {}),
    通知中心: (label) => stampedTo('NotificationCenter', label ? { targetMenuItem: label } : {}),
  }),
);
