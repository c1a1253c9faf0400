/*
 * Builds the URLs of the site API and sends GET requests to it. Callers fill a path template with
 * `queryParams` and pass the result to `callAPIForRequest`, which reads the environment from the
 * app's config at each call and puts the matching host in front.
 */
import { buildConfig } from '@/Backend/buildConfig';
import { type ApiResponse, send } from '@/Backend/http';
import { os } from '@/Platform/os';
import { ZabroAppWidgetManager } from './ZabroAppWidgetManager';

export const GET_CARD_BY_KEY = '/cards/key/{key}/type/{type}';
export const GET_PAGE_BY_LABEL = '/pages/key/{label}?version={version}&bucketId={bucketId}';

export type SiteResponse = Pick<ApiResponse, 'ok' | 'data'> & Partial<Pick<ApiResponse, 'problem'>>;

/**
 * The default applies when there is no config or no `env`. Each value other than "staging" selects
 * the production host.
 */
const API_DOMAIN = (env = 'staging') =>
  `${env === 'staging' ? buildConfig.SITE_API_STAGING_BASE_URL : buildConfig.SITE_API_BASE_URL}/v2`;

/** Replaces the placeholders of a path, such as `{key}`, with encoded values. */
export const queryParams = (
  pathTemplate: string,
  params: Readonly<Record<string, string>>,
): string =>
  pathTemplate.replace(/\{(\w+)\}/g, (placeholder, name) => {
    // A placeholder without a value stays in the path as it is. For `{label}`, the value "a:b c"
    // becomes "a:b%20c".
    const value = params[name];
    return value === undefined ? placeholder : encodeUrlParam(value);
  });

/** Encodes a value for the URL, except for colons, which the API expects unencoded. */
const encodeUrlParam = (value: string) => encodeURIComponent(value).replaceAll('%3A', ':');

export async function callAPIForRequest(path: string): Promise<SiteResponse> {
  const { env, testResp } = ZabroAppWidgetManager.config ?? {};
  if (env === 'testcase' && testResp) return testResp;
  return send({
    method: 'GET',
    url: API_DOMAIN(env) + path,
    headers: {},
    params: { platform: os },
  });
}
