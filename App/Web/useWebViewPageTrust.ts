import { useRef } from 'react';
import { type Link, parseLink } from '@/Links';
import type { PageState } from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { isRemotePage } from './htmlPage';
import { getPageTrust } from './pageTrust';

/** Maximum number of characters, as a page can set a very long URL. */
const MAX_URL_LENGTH = 500;

/** Removes the user name and long subdomains from a URL, as they can imitate a trusted host. */
const shortenUrl = ({ href }: Link) =>
  href
    .replace(/\/\/[^/]*@/, '//')
    .replace(/\/\/[^/]+(?=[^/]{28}\/)/, '//…')
    .slice(0, MAX_URL_LENGTH);

/** Tracks the visible page of a WebView, and whether the page is untrusted. */
export function useWebViewPageTrust(initialUrl: string) {
  const { getState } = useStore();
  const visibleLinkRef = useRef(parseLink(initialUrl));
  const isUntrusted = (link: Link) => getPageTrust(link, getState().app.appConfig) === 'untrusted';
  return {
    isUntrusted: () => isUntrusted(visibleLinkRef.current),
    /** Returns the URL to show to the user. Empty for trusted pages. */
    update({ url, loading }: PageState): string {
      const next = parseLink(url);
      // Keep the URL of an untrusted page until a trusted page has loaded in its place.
      const isStillVisible = loading && !isUntrusted(next) && isUntrusted(visibleLinkRef.current);
      if (!isStillVisible) visibleLinkRef.current = next;
      const link = visibleLinkRef.current;
      return isUntrusted(link) && isRemotePage(link) ? shortenUrl(link) : '';
    },
  };
}
