import { buildConfig } from '@/Backend/buildConfig';
import type { AdRequest } from '@/Platform/Ads/adView';
import { getDeviceModel } from '@/Platform/device';

const { AD_SERVER_BASE_URL, AD_NETWORK_ID, AD_TAG_DOMAIN, AD_TAG_PREFIX } = buildConfig;
const adUnitPrefix = `/${AD_NETWORK_ID}/${AD_TAG_DOMAIN}${AD_TAG_PREFIX}`;

/** Returns the full path of an ad unit. Tags that start with a slash are full paths already. */
export const getAdTag = (tag = ''): string =>
  tag === '' || tag.startsWith('/') ? tag : adUnitPrefix + tag;

/**
 * Returns the ad unit to request if the ad unit of this tag has no ad: "…_Default_lrec_2" for "_lrec_2". Returns an
 * empty string if there is none.
 */
export function getDefaultAdTag(tag: string): string {
  const kind = ['lrec', 'LiveTab_ArticleAd', 'articlead', 'galleryad'].find((name) =>
    tag.includes(name),
  );
  if (!kind) return '';
  const index = tag.indexOf(kind);
  const suffix = tag.slice(index + kind.length) || tag.slice(0, index) || tag;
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
