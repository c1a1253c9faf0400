import { isHttpProtocol, type Link } from '@/Links';
import { getBundleId } from '@/Platform/device';
import type { PageSource } from '@/Platform/WebPage/webPage';
import { generateHtml } from './generateHtml';

/**
 * A page made of somebody's fragment. It stands at an address that is nobody's: at one of a site, its scripts
 * would read what the reader's browser keeps for that site. Its relative addresses hang on the base.
 */
export const madePage = (fragment: string, base?: string): PageSource => ({
  html: generateHtml(fragment).replace('<head>', (head) =>
    base ? `${head}<base href="${encodeURI(base)}">` : head,
  ),
  baseUrl: `https://${getBundleId()}`,
});

/** Whether a page was loaded from somewhere; one that was made here has no address worth telling. */
export const isFromWeb = (link: Link): boolean =>
  isHttpProtocol(link) && link.hostname !== getBundleId();
