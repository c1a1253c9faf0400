import { fetchWithBrowserUserAgent } from '@/Platform/Network/fetchWithBrowserUserAgent';
import { type AdTrackingUrl, parseVast, type VideoAd } from './vast';

/** The maximum number of wrappers to follow. A wrapper is a response that refers to another ad server. */
const MAX_WRAPPERS = 5;

export type PrerollAd = VideoAd & { trackingUrls: readonly AdTrackingUrl[] };

/** Loads the ad that plays before a video. Returns undefined if there is none or the request fails. */
export async function loadPrerollAd(
  vastUrl: string,
  pageUrl: string,
  signal: AbortSignal,
): Promise<PrerollAd | undefined> {
  // All requests must use HTTPS if the first one does.
  const toHttps = (url: string) =>
    vastUrl.startsWith('https:') ? url.replace(/^http:/i, 'https:') : url;
  const trackingUrls: AdTrackingUrl[] = [];
  let nextUrl: string | undefined = replaceVastMacros(vastUrl, pageUrl);
  try {
    for (let wrappers = 0; nextUrl && wrappers <= MAX_WRAPPERS; wrappers++) {
      const response: Response = await fetchWithBrowserUserAgent(nextUrl, { signal });
      const vast = response.ok ? parseVast(await response.text()) : undefined;
      if (!vast) return undefined;
      trackingUrls.push(
        ...vast.trackingUrls.map(({ event, url }) => ({ event, url: toHttps(url) })),
      );
      const { video, wrappedUrl } = vast;
      if (video) return { ...video, url: toHttps(video.url), trackingUrls };
      nextUrl = wrappedUrl && replaceVastMacros(toHttps(wrappedUrl), pageUrl);
    }
  } catch {
    // Ignore the error, so the video plays without an ad.
  }
  return undefined;
}

/** Requests the tracking URLs of the events, without waiting for the responses. */
export function trackAdEvents({ trackingUrls }: PrerollAd, ...events: readonly string[]) {
  for (const { event, url } of trackingUrls) {
    if (events.includes(event))
      fetchWithBrowserUserAgent(replaceVastMacros(url), { mode: 'no-cors' }).catch(() => {});
  }
}

/** Replaces VAST macros like "[timestamp]". */
function replaceVastMacros(url: string, pageUrl = ''): string {
  const now = Date.now();
  const macros: Partial<Record<string, string | number>> = {
    referrer_url: pageUrl,
    description_url: pageUrl,
    timestamp: now,
    cachebusting: now,
  };
  return url.replace(/\[([a-z_]+)\]/gi, (_, macro: string) =>
    encodeURIComponent(macros[macro.toLowerCase()] ?? ''),
  );
}
