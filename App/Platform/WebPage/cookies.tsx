import CookieManager from '@preeternal/react-native-cookie-manager';
import { requireNativeModule } from 'expo';
import { os } from '../os';

/** Selects the WebViews' own cookie store on iOS. Android has one store for everything. */
const webViewStore = { iosCookieStore: 'webKit' } as const;

/** The cookies for a URL, as a map of names to values. */
export async function getCookies(url: string): Promise<Record<string, string>> {
  // Parse the header here: Android's own parser returns nothing if one cookie is invalid.
  if (os === 'android') return parseCookieHeader(await CookieManager.getCookieHeader(url));
  const cookies = await CookieManager.get(url, webViewStore);
  return Object.fromEntries(Object.entries(cookies).map(([name, { value }]) => [name, value]));
}

/** Parses a `Cookie` header. Removes quotes around values and skips empty cookies, like Android's own parser. */
function parseCookieHeader(header: string): Record<string, string> {
  return Object.fromEntries(
    header.split(';').flatMap((pair) => {
      const [, name, value] = /^\s*([^=]*?)\s*=\s*(.*?)\s*$/s.exec(pair) ?? [];
      return name && value ? [[name, value.replace(/^(["'])(.+)\1$/s, '$2')]] : [];
    }),
  );
}

/** Clears the WebViews' cookies, which signs the user out of web pages. */
export async function clearCookies(): Promise<void> {
  await CookieManager.clearAll(webViewStore);
}

/** Clears all data that web pages and servers have stored about the user: cookies, storage and caches. */
export async function clearWebData(): Promise<void> {
  await Promise.all([
    CookieManager.clearAllStores(),
    requireNativeModule<{ clearWebData(): Promise<void> }>('NativeHelpers').clearWebData(),
  ]);
}
