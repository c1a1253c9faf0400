/*
 * Turns the URL of a web page into a route by splitting its path into three steps and looking up
 * the first one in a table of handlers. Pages of the website or its blog try that table and then
 * the article patterns, while the readers' host has its own few paths. A handler that returns a
 * falsy value passes the page on to the next attempt. A page that nothing claims ends as a home
 * route that carries the link itself.
 */
import { buildConfig } from '@/Backend/buildConfig';
import type { Route } from '@/Navigation/route';
import { isBallotixLink, isInternalLink, isSpecialLink } from './domains';
import { decoded, stamped, to, toArticle, toHome, toNumber, toReadersPosts } from './linkRoutes';
import { parseLink } from './parseLink';

/** The screen that shows the same as a page of the publisher; null when only the page itself does. */
export function parseUrl(link: string): Route | null {
  const parsed = parseLink(link);
  if (!parsed || isSpecialLink(link) || isBallotixLink(link) || !isInternalLink(link)) return null;

  // Decoding comes before the split, so a slash that decoding yields separates steps too. Without
  // its first slash, "/issue/9" gives the section "issue" and the name "9".
  const path = decoded(parsed.pathname).slice(1);
  const [section = '', name = '', detail = ''] = path.split('/');
  const page = { section, name, detail, search: parsed.query.q, targetLink: link };

  const website = parsed.hostname.replace(/^(beta-|stg-)?www\./, '');
  const isWebsite = website === buildConfig.WEB_HOSTNAME;
  const isBlog = website === `blog.${buildConfig.WEB_HOSTNAME}`;
  const isReaders = parsed.hostname === buildConfig.UGC_DEEPLINK_HOSTNAME;

  // Without this case, the front page would fall through to the last fallback and carry its own
  // URL as `targetLink`.
  if (isWebsite && path === '') return toHome();
  return (
    ((isWebsite || isBlog) && (sections.get(section)?.(page) || toArticleOf(page))) ||
    (isReaders && toReader(page)) ||
    toHome({ targetLink: link })
  );
}

type Page = {
  /** The first three steps of the path, empty where it is shorter. */
  section: string;
  name: string;
  detail: string;
  search?: string;
  targetLink: string;
};
/**
 * A falsy result means "not mine". The empty string comes from handlers that start with `name &&`.
 */
type ToRoute = (page: Page) => Route | false | '' | undefined;

const isNumber = (text: string) => /^\d+$/.test(text);

const toIssue = (id: string) => to('IssueDetail', stamped({ issueId: toNumber(id) }));
const toBloggers: ToRoute = () => toHome({ channelId: 39 });
const toPhotoStory: ToRoute = ({ name }) =>
  isNumber(name) && to('PhotoStoryV2', stamped({ articleId: name }));

/**
 * A Map finds only its own keys, so a section such as "constructor" gives undefined and not an
 * inherited function.
 */
const sections = new Map(
  Object.entries<ToRoute>({
    zone({ name, detail }) {
      if (!name) return toHome();
      if (!detail) return toHome({ zoneId: toNumber(name) });
      if (name === 'issue') return toHome({ channelId: 35 });
      if (name === '16' || name === '17') {
        return to('Service', stamped({ targetServiceItem: detail }));
      }
      return toHome({ targetMenuItem: detail });
    },
    channel: ({ name }) =>
      name &&
      toHome(Number.isNaN(Number(name)) ? { targetMenuItem: name } : { channelId: toNumber(name) }),
    issue: ({ name }) => (isNumber(name) ? toIssue(name) : toHome({ channelId: 35 })),
    hot: () => toHome({ channelId: 'app_popular' }),
    module: ({ name }) => name === 'hotnews' && toHome({ channelId: 'app_popular' }),
    recommend: () => toHome({ channelId: 'homepage' }),
    search: ({ name, search, targetLink }) =>
      to('Search', stamped({ targetLink, keywords: search || name || undefined })),
    Zb影像: toPhotoStory,
    photostory: (page) =>
      toPhotoStory(page) || toHome({ targetLink: page.targetLink, channelId: 18 }),
    liveevent: ({ name }) => name && to('LiveEvent', stamped({ code: name, skipSplashAd: true })),
    blogger: toBloggers,
    bloggers: toBloggers,
    // Has to be listed, as "/tag/7" would otherwise match the article rule with its numeric name.
    tag: ({ targetLink }) => toHome({ targetLink }),
    // On undefined the page goes on to `toArticleOf`, which sees only section and name: "/sns/7"
    // becomes article 7.
    sns({ name, detail }) {
      if (!isNumber(detail)) return undefined;
      if (name === 'issue') return toIssue(detail);
      return (name === 'article' || name === 'a') && toArticle('ArticleDetail', detail);
    },
  }),
);

/** Articles stand below any section, posts of the guest column on a page of their own. */
function toArticleOf({ section, name }: Page) {
  if (section && isNumber(name)) return toArticle('ArticleDetail', name);
  const post = /^post-(\d+).*\.html/.exec(section)?.[1];
  return post && toArticle('VxGuestDetail', post);
}

const toReader: ToRoute = ({ section, name }) => {
  if (section === '') return toReadersPosts();
  if (section === 'user') return name && to('UserProfile', { accountId: name });
  return section === 'fanspage' && name && to('FansPage', { fansPageId: name });
};
