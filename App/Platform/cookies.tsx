import CookieManager from '@preeternal/react-native-cookie-manager';
import { requireNativeModule } from 'expo';

/** Where web pages keep theirs on an iPhone; Android has one place for all. */
const ofPages = { iosCookieStore: 'webKit' } as const;

/** What pages have stored for an address, by name. */
export async function readCookies(url: string): Promise<Record<string, string>> {
  const cookies = await CookieManager.get(url, ofPages);
  return Object.fromEntries(Object.entries(cookies).map(([name, { value }]) => [name, value]));
}

/** Pages forget who the reader is. */
export async function clearCookies(): Promise<void> {
  await CookieManager.clearAll(ofPages);
}

/** Nothing that pages or servers have left here tells of the reader any more: cookies, storage, caches. */
export async function forgetReader(): Promise<void> {
  await Promise.all([
    CookieManager.clearAllStores(),
    requireNativeModule<{ clear(): Promise<void> }>('Traces').clear(),
  ]);
}
