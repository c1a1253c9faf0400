import { requireNativeModule } from 'expo';
import Constants from 'expo-constants';
import { logError } from '../log';
import { os } from '../os';

/** The user agent of the phone's WebViews. */
const getBrowserUserAgent = async () =>
  os === 'ios'
    ? Constants.getWebViewUserAgentAsync()
    : requireNativeModule<{ getUserAgent(): Promise<string> }>('NativeHelpers').getUserAgent();

async function loadUserAgentHeader(): Promise<Record<string, string>> {
  try {
    const userAgent = await getBrowserUserAgent();
    // Remove non-ASCII characters, e.g. of a Chinese phone name: Android rejects them in headers.
    return userAgent ? { 'User-Agent': userAgent.replace(/[^ -~]/g, '') } : {};
  } catch (error) {
    logError('reading the user agent', error);
    return {};
  }
}
let headers: ReturnType<typeof loadUserAgentHeader> | undefined;

/** Like `fetch`, but with the user agent of a browser. Advertisers would treat the app's own user agent as a bot. */
export async function fetchWithBrowserUserAgent(
  url: string,
  init?: Pick<RequestInit, 'mode' | 'signal'>,
): Promise<Response> {
  headers ??= loadUserAgentHeader();
  return fetch(url, { ...init, headers: await headers });
}
