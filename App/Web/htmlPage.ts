import { isHttpProtocol, type Link } from '@/Links';
import { getBundleId } from '@/Platform/device';
import type { PageSource } from '@/Platform/WebPage/webPage';
import { generateHtml } from './generateHtml';

/**
 * Creates a page from a third-party HTML fragment. Its origin belongs to no website, otherwise its scripts could read
 * that site's cookies and storage. Relative URLs are resolved against `base`.
 */
export const createHtmlPage = (fragment: string, base?: string): PageSource => ({
  html: generateHtml(fragment).replace('<head>', (head) =>
    base ? `${head}<base href="${encodeURI(base)}">` : head,
  ),
  baseUrl: `https://${getBundleId()}`,
});

/** Whether a page comes from a server. False for pages created by the app, whose URL means nothing to the user. */
export const isRemotePage = (link: Link): boolean =>
  isHttpProtocol(link) && link.hostname !== getBundleId();
