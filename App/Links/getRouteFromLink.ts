import { buildConfig } from '@/Backend/buildConfig';
import { timeSince } from '@/Platform/timeSince';
import { isBallotixLink, isInternalLink, isSpecialLink } from './domains';
import {
  createArticleRoute,
  createHomeRoute,
  createUserPostsRoute,
  DO_NOTHING_ROUTE,
  isNumber,
  type LinkRoute,
} from './linkRoutes';
import { type Found, type LinkRecord, links, type Page } from './links';
import { isAppProtocol, isHttpProtocol, type Link, safeDecodeURIComponent } from './parseLink';

/** A link on its way through the app, with the route that was read from it once. */
export type RoutedLink = Link & { readonly route: LinkRoute | null };

export const withRoute = (link: Link): RoutedLink => ({ ...link, route: getRouteFromLink(link) });

/**
 * The route to which a link leads; `DO_NOTHING_ROUTE` for one that leads nowhere, null for one that the
 * app doesn't know. What depends on the reader or on the configuration is left to whoever follows it.
 */
export function getRouteFromLink(link: Link): LinkRoute | null {
  if (isAppProtocol(link)) return parseUrlScheme(link);
  return isHttpProtocol(link) ? parseUrl(link) : null;
}

/** Where a link of the app's own scheme leads. */
function parseUrlScheme({ hostname, query, pathname }: Link): LinkRoute {
  const route = screenOf(hostname, (record) => record.app?.(query, pathname)) || DO_NOTHING_ROUTE;
  // No server knows an article or an issue by such an id.
  const isIdBroken = Object.values(route.params ?? {}).includes(Number.NaN);
  return isIdBroken ? DO_NOTHING_ROUTE : route;
}

/** The screen that shows the same as a page of the publisher; null when only the page itself does. */
function parseUrl(link: Link): LinkRoute | null {
  if (isSpecialLink(link) || isBallotixLink(link) || !isInternalLink(link)) return null;

  // Some who pass a link on escape it whole. After what is searched for the same signs belong to it: "C#", "2026?".
  const path = safeDecodeURIComponent(link.pathname)
    .slice(1)
    .replace(/^(?!search\/)(.*?\/\d+)[?#].*/s, '$1');
  const [section = '', name = '', detail = ''] = path.split('/');
  const page = { name, detail, search: link.query.q, address: link.href };

  const website = link.hostname.replace(/^(beta-|stg-)?www\./, '');
  const isWebsite = website === buildConfig.WEB_HOSTNAME;
  const isBlog = website === `blog.${buildConfig.WEB_HOSTNAME}`;

  if (isWebsite && path === '') return createHomeRoute();
  return (
    ((isWebsite || isBlog) &&
      (screenOf(section, (record) => record.page?.(page)) || toArticleOf(section, page))) ||
    (link.hostname === buildConfig.UGC_DEEPLINK_HOSTNAME && toReader(section, page)) ||
    createHomeRoute({ targetLink: link.href })
  );
}

function screenOf(word: string, find: (record: LinkRecord) => Found): Found {
  const record = links.get(word);
  const route = record && find(record);
  return route && record.isForMembers ? { ...route, isForMembers: true } : route;
}

/** Articles stand below any section, posts of the guest column on a page of their own. */
function toArticleOf(section: string, { name }: Page) {
  if (section && isNumber(name)) return createArticleRoute('ArticleDetail', name);
  const post = /^post-(\d+).*\.html/.exec(section)?.[1];
  return post && createArticleRoute('VxGuestDetail', post);
}

/** Readers have no screens of their own. */
function toReader(section: string, { name }: Page) {
  if (section === '') return createUserPostsRoute();
  return (section === 'user' || section === 'fanspage') && name && DO_NOTHING_ROUTE;
}

type OpenedLink = { link: string | null; time: number | null };

/** One tap can reach the app as several links. */
export const isRepeatingDeepLink = (
  { originalUrl: address }: Link,
  { link: last, time }: OpenedLink,
): boolean => address !== '' && address === last && timeSince(time ?? 0) < 5000;

/** `scheme` ends with its colon; a param is a text "name=value". */
export const buildDeeplink = (scheme: string, path: string, params?: readonly string[]): string =>
  `${scheme}//${path}${params ? `?${params.join('&')}` : ''}`;
