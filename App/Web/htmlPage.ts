import { isHttpProtocol, type Link } from '@/Links';
import { getBundleId } from '@/Platform/device';
import type { PageSource } from '@/Platform/WebPage/webPage';
import { generateHtml } from './generateHtml';

/** Creates a page from a third-party HTML fragment. Relative URLs are resolved against `base`. */
export const createHtmlPage = (fragment: string, base?: string): PageSource => ({
  html: generateHtml(fragment).replace('<head>', (head) =>
    base ? `${head}<base href="${encodeURI(base)}">` : head,
  ),
  // The page gets its own origin, so that its scripts can't read the cookies and storage of a website.
  baseUrl: `https://${getBundleId()}`,
});

/** Returns whether a page comes from a server. Returns false for pages that the app has created. */
export const isRemotePage = (link: Link): boolean =>
  isHttpProtocol(link) && link.hostname !== getBundleId();
