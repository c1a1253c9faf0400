/** The data of a Branch link. */
export type AttributionLink = {
  /** The link to open in the app. */
  link: string;
  /** The link that the user tapped. */
  url: string;
  utm_medium: string;
  utm_source: string;
  utm_campaign: string;
  utm_content: string;
};

type BranchParams = Readonly<Record<string, unknown>>;

/** Parses the data of a Branch link. Returns null if no Branch link has opened the app. */
export function parseAttributionLink(branchParams: BranchParams): AttributionLink | null {
  const getText = (name: string) => (branchParams[name] ? String(branchParams[name]) : '');
  if (!getText('link')) return null;
  return {
    link: getText('link'),
    url: getText('~referring_link'),
    utm_medium: getText('utm_medium'),
    utm_source: getText('utm_source'),
    utm_campaign: getText('utm_campaign'),
    utm_content: getText('utm_content'),
  };
}
