import { type MarkupToken, tokenizeMarkup } from '@/Backend/markup';

/** An address to call when something happens to an ad: "impression", "click", "start", "complete". */
export type AdReport = { event: string; url: string };

export type AdFilm = {
  adId: string;
  url: string;
  /** What a tap opens. */
  link?: string;
  /** In seconds; 0 when the server does not say. */
  duration: number;
  /** Seconds after which the reader may skip it. */
  skipAfter?: number;
};

/** An ad server has a film, or knows another server that may have one. */
type VastAnswer = { reports: readonly AdReport[]; film?: AdFilm; next?: string };

/** Reads the first ad of an answer; nothing when there is none. */
export function readVast(answer: string): VastAnswer | undefined {
  for (const ad of find(treeOf(tokenizeMarkup(answer)), 'Ad')) {
    const reports = reportsOf(ad);
    const [next] = addressesOf(find(ad, 'VASTAdTagURI'));
    if (next) return { reports, next };
    const film = filmOf(ad);
    if (film) return { reports, film };
  }
  return undefined;
}

type Element = {
  name: string;
  attributes: Readonly<Partial<Record<string, string>>>;
  children: Element[];
  text: string;
};

function treeOf(pieces: readonly MarkupToken[]): Element {
  const root: Element = { name: '', attributes: {}, children: [], text: '' };
  const open = [root];
  for (const piece of pieces) {
    const parent = open.at(-1) ?? root;
    if (piece.kind === 'text') parent.text += piece.text;
    else if (piece.kind === 'end') open.length = Math.max(1, open.length - 1);
    else {
      const { name, attributes } = piece;
      const child = { name, attributes, children: [], text: '' };
      parent.children.push(child);
      if (!piece.isSelfClosing) open.push(child);
    }
  }
  return root;
}

const find = ({ children }: Element, name: string): Element[] =>
  children.flatMap((child) => (child.name === name ? [child] : find(child, name)));

const isWebAddress = (address: string) => /^https?:\/\//i.test(address);

const addressesOf = (elements: readonly Element[]) =>
  elements.map(({ text }) => text.trim()).filter(isWebAddress);

function reportsOf(ad: Element): AdReport[] {
  // Banners beside the film have reports of their own.
  const within = (name: string) => find(ad, 'Linear').flatMap((film) => find(film, name));
  const asked = [
    ...find(ad, 'Impression').map(({ text }) => ({ event: 'impression', text })),
    ...within('ClickTracking').map(({ text }) => ({ event: 'click', text })),
    ...within('Tracking').map(({ text, attributes }) => ({ event: attributes.event ?? '', text })),
  ];
  return asked
    .map(({ event, text }) => ({ event, url: text.trim() }))
    .filter(({ url }) => isWebAddress(url));
}

/** As wide as the ad server is asked for. */
const WIDTH = 640;

function filmOf(ad: Element): AdFilm | undefined {
  const [linear] = find(ad, 'Linear');
  if (!linear) return undefined;
  const distance = ({ attributes }: Element) => Math.abs(Number(attributes.width ?? 0) - WIDTH);
  const files = find(linear, 'MediaFile')
    .filter(({ attributes }) => attributes.type === 'video/mp4')
    .sort((one, other) => distance(one) - distance(other));
  const [url] = addressesOf(files);
  const [link] = addressesOf(find(linear, 'ClickThrough'));
  const duration = secondsOf(find(linear, 'Duration')[0]?.text) ?? 0;
  const skipAfter = secondsOf(linear.attributes.skipoffset, duration);
  return url ? { adId: ad.attributes.id ?? '', url, link, duration, skipAfter } : undefined;
}

/** "00:01:30.500", or "25%" of the whole. */
function secondsOf(time = '', whole = 0): number | undefined {
  const [, percent] = /^\s*(\d+)%\s*$/.exec(time) ?? [];
  if (percent) return (whole * Number(percent)) / 100;
  const [, hours, minutes, seconds] = /^\s*(\d+):(\d+):(\d+(?:\.\d+)?)\s*$/.exec(time) ?? [];
  if (!seconds) return undefined;
  return Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds);
}
