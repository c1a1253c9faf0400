import { buildConfig } from '@/Backend/buildConfig';
import type { AdRequest } from '@/Platform/Ads/adView';
import { getDeviceModel } from '@/Platform/device';

const { AD_SERVER_BASE_URL, AD_NETWORK_ID, AD_TAG_DOMAIN, AD_TAG_PREFIX } = buildConfig;
const adUnitPrefix = `/${AD_NETWORK_ID}/${AD_TAG_DOMAIN}${AD_TAG_PREFIX}`;

/** Returns the full path of an ad unit. Tags that start with a slash are full paths already. */
export const getAdTag = (tagOrPath = ''): string =>
  tagOrPath === '' || tagOrPath.startsWith('/') ? tagOrPath : adUnitPrefix + tagOrPath;

/** Returns the fallback for an ad unit without an ad: "…_Default_lrec_2" for "_lrec_2". */
export function getDefaultAdTag(requestedTag: string): string {
  const kind = ['lrec', 'LiveTab_ArticleAd', 'articlead', 'galleryad'].find((name) =>
    requestedTag.includes(name),
  );
  if (!kind) return '';
  const index = requestedTag.indexOf(kind);
  const suffix =
    requestedTag.slice(index + kind.length) || requestedTag.slice(0, index) || requestedTag;
  return `${adUnitPrefix}_Default_${kind}${suffix}`;
}

export const createAdRequest = (
  adUnitId: string,
  customParams: AdRequest['customParams'],
): AdRequest => ({
  server: AD_SERVER_BASE_URL,
  adUnitId,
  customParams: { ...customParams, phoneVersion: getDeviceModel() },
});
