/*
 * Builds the request URL for the preroll ad from the ad config. The build's ad tag domain goes
 * into the URL's path, and the video parameters go into `cust_params`.
 */
import { buildConfig } from '@/Backend/buildConfig';
import type { AdConfig } from '@/Backend/DefaultAdConfig';
import { getAppVersion, getBuildNumber } from '@/Platform/device';

type VideoParams = Readonly<Record<string, unknown>> & { is_live?: unknown };

/** Returns the VAST URL of the preroll ad, or an empty string if the ad config has none. */
export function configureAdVastUrl({ VIDEO }: AdConfig = {}, params: VideoParams = {}): string {
  if (!VIDEO?.prerollVastUrl) return '';
  const domain = buildConfig.AD_TAG_DOMAIN;
  // The replacement is a function, so a "$" in the domain stays literal. Only the first "/Zabro"
  // changes.
  const url = VIDEO.prerollVastUrl.replace('/Zabro', () => `/${domain}Zabro`);
  // Later entries win: `params` replaces the empty defaults, but can't replace the app version.
  const customParams = {
    channel_id: '',
    article_id: '',
    video_channel_id: '',
    video_id: '',
    zone_id: '',
    ...params,
    is_live: params.is_live ? 1 : 0,
    app_version_name: getAppVersion(),
    app_version_code: getBuildNumber(),
  };
  const pairs = Object.entries(customParams).map(([name, value]) => `${name}=${value}`);
  return `${url}${url.includes('?') ? '&' : '?'}cust_params=${encodeURIComponent(pairs.join('&'))}`;
}
