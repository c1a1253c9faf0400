import { buildConfig } from '@/Backend/buildConfig';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { isBallotixLink, isInternalLink, isSpecialLink } from './domains';
import {
  createArticleRoute,
  createHomeRoute,
  createUserPostsRoute,
  DO_NOTHING_ROUTE,
  isNumeric,
  type LinkRoute,
} from './linkRoutes';
import { type LinkDefinition, type LinkTarget, links, type Page } from './links';
import { isAppProtocol, isHttpProtocol, type Link, safeDecodeURIComponent } from './parseLink';

/** A link with its route, so that the route is parsed only once. */
export type RoutedLink = Link & { readonly route: LinkRoute | null };

export const addRouteToLink = (link: Link): RoutedLink => ({
  ...link,
  route: getRouteFromLink(link),
});

/** Returns the link's route, `DO_NOTHING_ROUTE` for an invalid app link, or `null` if the URL has no native screen. */
export function getRouteFromLink(link: Link): LinkRoute | null {
  if (isAppProtocol(link)) return parseUrlScheme(link);
  return isHttpProtocol(link) ? parseUrl(link) : null;
}

function parseUrlScheme({ hostname, query, pathname }: Link): LinkRoute {
  const route =
    findRouteByKeyword(hostname, (definition) => definition.app?.(query, pathname)) ||
    DO_NOTHING_ROUTE;
  // `NaN` means that the link contains an ID that is not a number.
  const isIdInvalid = Object.values(route.params ?? {}).includes(Number.NaN);
  return isIdInvalid ? DO_NOTHING_ROUTE : route;
}

/** Returns the route for a page of the publisher, or `null` for other pages, which open in a WebView. */
function parseUrl(link: Link): LinkRoute | null {
  if (isSpecialLink(link) || isBallotixLink(link) || !isInternalLink(link)) return null;

  // Remove a percent-encoded query or hash from the path, but not from search links: their keyword may be "C#".
  const path = safeDecodeURIComponent(link.pathname)
    .slice(1)
    .replace(/^(?!search\/)(.*?\/\d+)[?#].*/s, '$1');
  const [section = '', name = '', detail = ''] = path.split('/');
  const page = { name, detail, search: link.query.q, url: link.href };

  const website = link.hostname.replace(/^(beta-|stg-)?www\./, '');
  const isWebsite = website === buildConfig.WEB_HOSTNAME;
  const isBlog = website === `blog.${buildConfig.WEB_HOSTNAME}`;

  if (isWebsite && path === '') return createHomeRoute();
  return (
    ((isWebsite || isBlog) &&
      (findRouteByKeyword(section, (definition) => definition.page?.(page)) ||
        findArticleRoute(section, page))) ||
    (link.hostname === buildConfig.UGC_DEEPLINK_HOSTNAME && findUserPostsRoute(section, page)) ||
    createHomeRoute({ targetLink: link.href })
  );
}

function findRouteByKeyword(
  hostOrPathSegment: string,
  getRoute: (definition: LinkDefinition) => LinkTarget,
): LinkTarget {
  const definition = links.get(hostOrPathSegment);
  const route = definition && getRoute(definition);
  return route && definition.isForMembers ? { ...route, isForMembers: true } : route;
}

/** Finds the route of an article, `/<any section>/<id>`, or of a post in the guest column, `/post-<id>.html`. */
function findArticleRoute(section: string, { name }: Page) {
  if (section && isNumeric(name)) return createArticleRoute('ArticleDetail', name);
  const post = /^post-(\d+).*\.html/.exec(section)?.[1];
  return post && createArticleRoute('VxGuestDetail', post);
}

/** Finds the route of a page with users' posts. Links to user profiles do nothing, because profiles have no screen. */
function findUserPostsRoute(section: string, { name }: Page) {
  if (section === '') return createUserPostsRoute();
  return (section === 'user' || section === 'fanspage') && name && DO_NOTHING_ROUTE;
}

type OpenedLink = { link: string | null; time: number | null };

/** Whether the same link was opened less than 5 seconds ago. One tap can open the app with several identical links. */
export const isRepeatingDeepLink = (
  { originalUrl }: Link,
  { link: lastUrl, time }: OpenedLink,
): boolean => originalUrl !== '' && originalUrl === lastUrl && millisecondsSince(time ?? 0) < 5000;

/** Creates an app link. `scheme` includes the colon, and each param is "name=value". */
export const buildDeeplink = (scheme: string, path: string, params?: readonly string[]): string =>
  `${scheme}//${path}${params ? `?${params.join('&')}` : ''}`;
