import { requireNativeModule } from 'expo';
import Constants from 'expo-constants';
import { logError } from '../log';
import { os } from '../os';

/** The user agent of the phone's WebViews. */
const getBrowserUserAgent = async () =>
  os === 'ios'
    ? Constants.getWebViewUserAgentAsync()
    : requireNativeModule<{ getUserAgent(): Promise<string> }>('NativeHelpers').getUserAgent();

async function loadHeaders(): Promise<Record<string, string>> {
  try {
    const userAgent = await getBrowserUserAgent();
    // The user agent may contain the phone's name in any script, but Android rejects non-ASCII headers.
    return userAgent ? { 'User-Agent': userAgent.replace(/[^ -~]/g, '') } : {};
  } catch (error) {
    logError('reading the user agent', error);
    return {};
  }
}
let headers: ReturnType<typeof loadHeaders> | undefined;

/** Like `fetch`, but with the user agent of a browser. Advertisers would treat the app's own user agent as a bot. */
export async function fetchAsBrowser(
  url: string,
  init?: Pick<RequestInit, 'mode' | 'signal'>,
): Promise<Response> {
  headers ??= loadHeaders();
  return fetch(url, { ...init, headers: await headers });
}
