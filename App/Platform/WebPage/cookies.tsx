import CookieManager from '@preeternal/react-native-cookie-manager';
import { requireNativeModule } from 'expo';
import { os } from '../os';

/** Where web pages keep theirs on an iPhone; Android has one place for all. */
const ofPages = { iosCookieStore: 'webKit' } as const;

/** What pages have stored for an address, by name. */
export async function getCookies(url: string): Promise<Record<string, string>> {
  // One that Android's own reader can't take apart would cost all others.
  if (os === 'android') return cookiesIn(await CookieManager.getCookieHeader(url));
  const cookies = await CookieManager.get(url, ofPages);
  return Object.fromEntries(Object.entries(cookies).map(([name, { value }]) => [name, value]));
}

/** As that reader gives them: without quotes around a value, and none that are empty. */
function cookiesIn(header: string): Record<string, string> {
  return Object.fromEntries(
    header.split(';').flatMap((pair) => {
      const [, name, value] = /^\s*([^=]*?)\s*=\s*(.*?)\s*$/s.exec(pair) ?? [];
      return name && value ? [[name, value.replace(/^(["'])(.+)\1$/s, '$2')]] : [];
    }),
  );
}

/** Pages forget who the reader is. */
export async function clearCookies(): Promise<void> {
  await CookieManager.clearAll(ofPages);
}

/** Nothing that pages or servers have left here tells of the reader any more: cookies, storage, caches. */
export async function clearWebData(): Promise<void> {
  await Promise.all([
    CookieManager.clearAllStores(),
    requireNativeModule<{ clear(): Promise<void> }>('Traces').clear(),
  ]);
}
