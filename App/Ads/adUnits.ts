import { buildConfig } from '@/Backend/buildConfig';
import type { AdRequest } from '@/Platform/Ads/adView';
import { getDeviceModel } from '@/Platform/device';

const { AD_SERVER_BASE_URL, AD_NETWORK_ID, AD_TAG_DOMAIN, AD_TAG_PREFIX } = buildConfig;
const network = `/${AD_NETWORK_ID}/${AD_TAG_DOMAIN}${AD_TAG_PREFIX}`;

/** The whole path of an ad unit. A tag that is one already stays as it is. */
export const getAdTag = (tag = ''): string =>
  tag === '' || tag.startsWith('/') ? tag : network + tag;

/** "_lrec_2" has "_Default_lrec_2" in reserve. Tags of other kinds have nothing: an empty text. */
export function getDefaultAdTag(tag: string): string {
  const kind = ['lrec', 'LiveTab_ArticleAd', 'articlead', 'galleryad'].find((one) =>
    tag.includes(one),
  );
  if (!kind) return '';
  const at = tag.indexOf(kind);
  const suffix = tag.slice(at + kind.length) || tag.slice(0, at) || tag;
  return `${network}_Default_${kind}${suffix}`;
}

export const requestOf = (
  adUnitId: string,
  customParams: AdRequest['customParams'],
): AdRequest => ({
  server: AD_SERVER_BASE_URL,
  adUnitId,
  customParams: { ...customParams, phoneVersion: getDeviceModel() },
});
