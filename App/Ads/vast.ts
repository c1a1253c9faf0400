import { type MarkupToken, tokenizeMarkup } from '@/Backend/markup';

/** A URL to request for an event of the ad: "impression", "click", "start" or "complete". */
export type AdTrackingUrl = { event: string; url: string };

export type VideoAd = {
  adId: string;
  url: string;
  /** Opened when the user taps the ad. */
  link?: string;
  /** In seconds. 0 if the server sends no duration. */
  duration: number;
  /** Seconds until the user can skip the ad. */
  skipAfter?: number;
};

/** A parsed VAST response. Contains a video, or the URL of another ad server in `wrappedUrl`. */
type VastResponse = {
  trackingUrls: readonly AdTrackingUrl[];
  video?: VideoAd;
  wrappedUrl?: string;
};

/** Parses a VAST response. Returns its first ad that has a video or refers to another ad server. */
export function parseVast(response: string): VastResponse | undefined {
  for (const ad of findElements(buildElementTree(tokenizeMarkup(response)), 'Ad')) {
    const trackingUrls = getTrackingUrls(ad);
    const [wrappedUrl] = extractUrls(findElements(ad, 'VASTAdTagURI'));
    if (wrappedUrl) return { trackingUrls, wrappedUrl };
    const video = parseVideoAd(ad);
    if (video) return { trackingUrls, video };
  }
  return undefined;
}

type Element = {
  name: string;
  attributes: Readonly<Partial<Record<string, string>>>;
  children: Element[];
  text: string;
};

function buildElementTree(tokens: readonly MarkupToken[]): Element {
  const root: Element = { name: '', attributes: {}, children: [], text: '' };
  const openElements = [root];
  for (const token of tokens) {
    const parent = openElements.at(-1) ?? root;
    if (token.kind === 'text') parent.text += token.text;
    else if (token.kind === 'end') openElements.length = Math.max(1, openElements.length - 1);
    else {
      const { name, attributes } = token;
      const child = { name, attributes, children: [], text: '' };
      parent.children.push(child);
      if (!token.isSelfClosing) openElements.push(child);
    }
  }
  return root;
}

const findElements = ({ children }: Element, name: string): Element[] =>
  children.flatMap((child) => (child.name === name ? [child] : findElements(child, name)));

const isHttpUrl = (url: string) => /^https?:\/\//i.test(url);

const extractUrls = (xmlElements: readonly Element[]) =>
  xmlElements.map(({ text }) => text.trim()).filter(isHttpUrl);

function getTrackingUrls(ad: Element): AdTrackingUrl[] {
  // Search only in the video (`Linear`), because companion banners have tracking URLs too.
  const findInVideo = (name: string) =>
    findElements(ad, 'Linear').flatMap((linear) => findElements(linear, name));
  const trackingUrls = [
    ...findElements(ad, 'Impression').map(({ text }) => ({ event: 'impression', text })),
    ...findInVideo('ClickTracking').map(({ text }) => ({ event: 'click', text })),
    ...findInVideo('Tracking').map(({ text, attributes }) => ({
      event: attributes.event ?? '',
      text,
    })),
  ];
  return trackingUrls
    .map(({ event, text }) => ({ event, url: text.trim() }))
    .filter(({ url }) => isHttpUrl(url));
}

/** In pixels. `parseVideoAd` selects the video file with the closest width. */
const PREFERRED_WIDTH = 640;

function parseVideoAd(ad: Element): VideoAd | undefined {
  const [linear] = findElements(ad, 'Linear');
  if (!linear) return undefined;
  const getDistance = ({ attributes }: Element) =>
    Math.abs(Number(attributes.width ?? 0) - PREFERRED_WIDTH);
  const files = findElements(linear, 'MediaFile')
    .filter(({ attributes }) => attributes.type === 'video/mp4')
    .sort((a, b) => getDistance(a) - getDistance(b));
  const [url] = extractUrls(files);
  const [link] = extractUrls(findElements(linear, 'ClickThrough'));
  const duration = parseVastTime(findElements(linear, 'Duration')[0]?.text) ?? 0;
  const skipAfter = parseVastTime(linear.attributes.skipoffset, duration);
  return url ? { adId: ad.attributes.id ?? '', url, link, duration, skipAfter } : undefined;
}

/** Converts a time to seconds. Accepts "00:01:30.500", or a percentage of the duration such as "25%". */
function parseVastTime(time = '', duration = 0): number | undefined {
  const [, percent] = /^\s*(\d+)%\s*$/.exec(time) ?? [];
  if (percent) return (duration * Number(percent)) / 100;
  const [, hours, minutes, seconds] = /^\s*(\d+):(\d+):(\d+(?:\.\d+)?)\s*$/.exec(time) ?? [];
  if (!seconds) return undefined;
  return Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds);
}
