/** What the attribution service knows of a link. */
export type AttributionLink = {
  /** Where it leads. */
  link: string;
  /** The link that was tapped. */
  url: string;
  utm_medium: string;
  utm_source: string;
  utm_campaign: string;
  utm_content: string;
};

type Data = Readonly<Record<string, unknown>>;

/** Null when the data name no link: the app was opened without one. */
export function readAttributionLink(data: Data): AttributionLink | null {
  const text = (name: string) => (data[name] ? String(data[name]) : '');
  if (!text('link')) return null;
  return {
    link: text('link'),
    url: text('~referring_link'),
    utm_medium: text('utm_medium'),
    utm_source: text('utm_source'),
    utm_campaign: text('utm_campaign'),
    utm_content: text('utm_content'),
  };
}
