import { traditional } from '../script.ts';
import { type Reply, reply } from '../service.ts';
import { bridge } from './bridge.ts';
import { cyclingClub } from './cyclingClub.ts';
import { openNews } from './news.ts';
import { tides } from './tides.ts';

/** The publisher's web pages and those of a stranger, in the script of the reader's browser. */
export function openWebsite() {
  const news = openNews();
  const publisher = (path: string) => (path === '/tides' ? tides : news(path));

  /** The script goes into the page before its own. */
  return async ({ hostname, pathname }: URL, script: string, languages = ''): Promise<Reply> => {
    const site = hostname === 'northshore.localhost' ? cyclingClub : publisher;
    const body = pathname === '/bridge' ? bridge : site(pathname);
    const isTraditional = /^zh-(TW|HK|Hant)/i.test(languages);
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
