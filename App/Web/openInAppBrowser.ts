import { isHttpProtocol, parseLink } from '@/Links';
import {
  type BrowserOptions,
  isInAppBrowserAvailable,
  showInAppBrowser,
} from '@/Platform/inAppBrowser';

const ERRORS = {
  WEBVIEW_NOT_AVAILABLE: 'WEBVIEW_NOT_AVAILABLE',
  MALFORM_URL: 'MALFORM_URL',
} as const;

const IN_APP_BROWSER_INFO = { CHROME_PACKAGE_NAME: 'com.android.chrome' } as const;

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
  if (!isHttpProtocol(parseLink(url)) || url.includes(' ')) return failed(ERRORS.MALFORM_URL);
  try {
    if (!(await isInAppBrowserAvailable())) return failed(ERRORS.WEBVIEW_NOT_AVAILABLE);
  } catch (error) {
    return failed(messageOf(error));
  }
  const browserPackage = useChrome ? IN_APP_BROWSER_INFO.CHROME_PACKAGE_NAME : undefined;
  try {
    const result = await showInAppBrowser(url, { ...look, browserPackage });
    return { isSuccess: true, message: JSON.stringify(result) };
  } catch (error) {
    return failed(JSON.stringify(messageOf(error)));
  }
}

const failed = (message: string): Result => ({ isSuccess: false, message });
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
