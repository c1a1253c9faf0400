/*
 * Routes a URL to a page and returns it as an HTML response. The host name selects a site, and
 * hosts without an entry get the publisher's pages, where fixed documents come first and news is
 * the fallback. The finished page is converted to traditional Chinese if the reader wants it, and
 * then the caller's script is inserted. The order of these last two steps keeps the script's text
 * out of the conversion.
 */
import { respond, type SandboxResponse } from '../service.ts';
import { loadTraditionalConverter } from '../traditionalChinese.ts';
import { about } from './about.ts';
import { bridge } from './bridge.ts';
import { renderCouponPage } from './coupons.ts';
import { renderCyclingClubPage } from './cyclingClub.ts';
import { deepLinks } from './deepLinks.ts';
import { createNewsPages } from './news.ts';
import { renderSignInPage } from './signIn.ts';
import { terms } from './terms.ts';
import { createTicketPages } from './tickets.ts';
import { tides } from './tides.ts';
import { wallet } from './wallet.ts';

/**
 * The publisher's website and a third-party site. The browser's language selects simplified or traditional
 * Chinese.
 */
export function createWebsite() {
  const news = createNewsPages();
  const tickets = createTicketPages();
  // Keys are exact, case-sensitive paths. The Partial type admits that a lookup can fail, which
  // lets publisher fall back to news.
  const documents: Partial<Record<string, string>> = {
    ...terms,
    '/Pages/About': about,
    '/tides': tides,
    '/wallet': wallet,
    '/deeplink/index.html': deepLinks,
    '/sdk/zabro/demo/demo.html': bridge,
  };
  // Tickets are handled apart from the documents because their page depends on the query.
  const publisher = (path: string, query: URLSearchParams) =>
    path === '/tickets' ? tickets(query) : (documents[path] ?? news(path));
  const sites: Record<string, (path: string, query: URLSearchParams) => string> = {
    'coupon.vornix.localhost': renderCouponPage,
    'northshore.localhost': renderCyclingClubPage,
    'sso.vornix.localhost': renderSignInPage,
  };

  /** Returns the page at a URL, with `script` inserted before the page's own scripts. */
  return async (
    { hostname, pathname, searchParams }: URL,
    script: string,
    languages = '',
  ): Promise<SandboxResponse> => {
    const site = sites[hostname] ?? publisher;
    // The bridge page is available on every host, so it can be tried from the publisher's domain
    // as well as from a third party's.
    const body = pathname === '/bridge' ? bridge : site(pathname, searchParams);
    // The _language parameter wins over the browser's header: with _language=zh-CN, a zh-TW
    // browser still gets simplified text.
    const isTraditional = /^zh-(TW|HK|Hant)/i.test(searchParams.get('_language') ?? languages);
    const shown = isTraditional ? (await loadTraditionalConverter())(body) : body;
    // The replacement is a function because a plain string would have dollar patterns such as $&
    // in the script interpreted. A page must contain this exact doctype, otherwise the script is
    // not inserted.
    return respond(
      200,
      shown.replace('<!doctype html>', (start) => `${start}<script>${script}</script>`),
      {
        'Content-Type': 'text/html; charset=utf-8',
      },
    );
  };
}
