import { useRef } from 'react';
import { type Link, parseLink } from '@/Links';
import type { PageState } from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { isRemotePage } from './htmlPage';
import { getPageTrust } from './pageTrust';

/** In characters. Only one line is visible, but a page can set a URL of any length. */
const MAX_URL_LENGTH = 500;

/** Removes the user name and long subdomains: they can imitate a trusted host and push the real one out of view. */
const shortenUrl = ({ href }: Link) =>
  href
    .replace(/\/\/[^/]*@/, '//')
    .replace(/\/\/[^/]+(?=[^/]{28}\/)/, '//…')
    .slice(0, MAX_URL_LENGTH);

/** Tracks which page is visible in a WebView, starting with `initialUrl`, and whether it is untrusted. */
export function useVisiblePage(initialUrl: string) {
  const { getState } = useStore();
  const visibleLinkRef = useRef(parseLink(initialUrl));
  const isUntrusted = (link: Link) => getPageTrust(link, getState().app.appConfig) === 'untrusted';
  return {
    isUntrusted: () => isUntrusted(visibleLinkRef.current),
    /** Returns the URL to show to the user. Empty for trusted pages. */
    update({ url, loading }: PageState): string {
      const next = parseLink(url);
      // Until a trusted page has loaded, the previous untrusted page stays visible, so keep its URL.
      const isStillVisible = loading && !isUntrusted(next) && isUntrusted(visibleLinkRef.current);
      if (!isStillVisible) visibleLinkRef.current = next;
      const link = visibleLinkRef.current;
      return isUntrusted(link) && isRemotePage(link) ? shortenUrl(link) : '';
    },
  };
}
