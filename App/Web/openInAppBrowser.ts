import { isHttpProtocol, parseLink } from '@/Links';
import {
  type BrowserOptions,
  isInAppBrowserAvailable,
  showInAppBrowser,
} from '@/Platform/Linking/inAppBrowser';

const look: BrowserOptions = {
  dismissButtonStyle: 'close',
  readerMode: false,
  showTitle: true,
  enableUrlBarHiding: true,
  enableDefaultShare: true,
};

type Result = { isSuccess: boolean; message: string };

/** Shows a page in the system's own browser, over the app. Never fails: the result tells. */
export async function openInAppBrowser(url: string, useChrome = false): Promise<Result> {
  if (!isHttpProtocol(parseLink(url)) || url.includes(' ')) return failed('MALFORM_URL');
  try {
    if (!(await isInAppBrowserAvailable())) return failed('WEBVIEW_NOT_AVAILABLE');
  } catch (error) {
    return failed(messageOf(error));
  }
  const browserPackage = useChrome ? 'com.android.chrome' : undefined;
  try {
    const result = await showInAppBrowser(url, { ...look, browserPackage });
    return { isSuccess: true, message: JSON.stringify(result) };
  } catch (error) {
    return failed(JSON.stringify(messageOf(error)));
  }
}

const failed = (message: string): Result => ({ isSuccess: false, message });
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
