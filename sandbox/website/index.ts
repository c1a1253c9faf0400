import { traditional } from '../traditionalChinese.ts';
import { type Reply, reply } from '../service.ts';
import { about } from './about.ts';
import { bridge } from './bridge.ts';
import { couponSite } from './coupons.ts';
import { cyclingClub } from './cyclingClub.ts';
import { deepLinks } from './deepLinks.ts';
import { openNews } from './news.ts';
import { signInSite } from './signIn.ts';
import { terms } from './terms.ts';
import { openTickets } from './tickets.ts';
import { tides } from './tides.ts';
import { wallet } from './wallet.ts';

/** The publisher's web pages and those of a stranger, in the script of the reader's browser. */
export function openWebsite() {
  const news = openNews();
  const tickets = openTickets();
  const documents: Partial<Record<string, string>> = {
    ...terms,
    '/Pages/About': about,
    '/tides': tides,
    '/wallet': wallet,
    '/deeplink/index.html': deepLinks,
    '/sdk/zabro/demo/demo.html': bridge,
  };
  const publisher = (path: string, query: URLSearchParams) =>
    path === '/tickets' ? tickets(query) : (documents[path] ?? news(path));
  const sites: Record<string, (path: string, query: URLSearchParams) => string> = {
    'coupon.vornix.localhost': couponSite,
    'northshore.localhost': cyclingClub,
    'sso.vornix.localhost': signInSite,
  };

  /** The script goes into the page before its own. */
  return async (
    { hostname, pathname, searchParams }: URL,
    script: string,
    languages = '',
  ): Promise<Reply> => {
    const site = sites[hostname] ?? publisher;
    const body = pathname === '/bridge' ? bridge : site(pathname, searchParams);
    const isTraditional = /^zh-(TW|HK|Hant)/i.test(searchParams.get('_language') ?? languages);
    const shown = isTraditional ? (await traditional())(body) : body;
    return reply(
      200,
      shown.replace('<!doctype html>', (start) => `${start}<script>${script}</script>`),
      {
        'Content-Type': 'text/html; charset=utf-8',
      },
    );
  };
}
