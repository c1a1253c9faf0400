import { requireNativeModule } from 'expo';
import Constants from 'expo-constants';
import { logError } from '../log';
import { os } from '../os';

/** What the phone's own web pages call themselves. */
const askForName = async () =>
  os === 'ios'
    ? Constants.getWebViewUserAgentAsync()
    : requireNativeModule<{ browserName(): Promise<string> }>('Traces').browserName();

async function findHeaders(): Promise<Record<string, string>> {
  try {
    const name = await askForName();
    // It may hold the phone's own, in whatever script. Android refuses to send that.
    return name ? { 'User-Agent': name.replace(/[^ -~]/g, '') } : {};
  } catch (error) {
    logError('asking for the name of the browser', error);
    return {};
  }
}
let headers: ReturnType<typeof findHeaders> | undefined;

/** Asks as a web page would. By the app's own name, advertisers take its reader for a robot. */
export async function fetchAsBrowser(
  address: string,
  init?: Pick<RequestInit, 'mode' | 'signal'>,
): Promise<Response> {
  headers ??= findHeaders();
  return fetch(address, { ...init, headers: await headers });
}
