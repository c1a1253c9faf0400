import { fetchAsBrowser } from '@/Platform/Network/fetchAsBrowser';
import { type AdFilm, type AdReport, readVast } from './vast';

/** Ad servers send one another on; longer chains lead nowhere. */
const MAX_WRAPPERS = 5;

export type PrerollAd = AdFilm & { trackingUrls: readonly AdReport[] };

/** Asks for the ad before a video that the page is about. Gives none also when servers fail. */
export async function loadPrerollAd(
  address: string,
  page: string,
  signal: AbortSignal,
): Promise<PrerollAd | undefined> {
  // What begins over https goes on over it; only the reader's own tap may lead elsewhere.
  const safe = (url: string) =>
    address.startsWith('https:') ? url.replace(/^http:/i, 'https:') : url;
  const reports: AdReport[] = [];
  let next: string | undefined = withWords(address, page);
  try {
    for (let wrappers = 0; next && wrappers <= MAX_WRAPPERS; wrappers++) {
      const response: Response = await fetchAsBrowser(next, { signal });
      const answer = response.ok ? readVast(await response.text()) : undefined;
      if (!answer) return undefined;
      reports.push(...answer.reports.map(({ event, url }) => ({ event, url: safe(url) })));
      const { film } = answer;
      if (film) return { ...film, url: safe(film.url), trackingUrls: reports };
      next = answer.next && withWords(safe(answer.next), page);
    }
  } catch {
    // Nobody misses an ad.
  }
  return undefined;
}

/** Calls whoever wants to hear that this has happened. Nobody waits for an answer. */
export function trackAdEvents({ trackingUrls: reports }: PrerollAd, ...events: readonly string[]) {
  for (const { event, url } of reports) {
    if (events.includes(event)) fetchAsBrowser(withWords(url), { mode: 'no-cors' }).catch(() => {});
  }
}

/** Ad servers leave words in brackets for the player to fill in. */
function withWords(address: string, page = ''): string {
  const now = Date.now();
  const words: Partial<Record<string, string | number>> = {
    referrer_url: page,
    description_url: page,
    timestamp: now,
    cachebusting: now,
  };
  return address.replace(/\[([a-z_]+)\]/gi, (_, word: string) =>
    encodeURIComponent(words[word.toLowerCase()] ?? ''),
  );
}
