/*
 * Checks a URL, asks whether an in-app browser is available, and then shows the page, turning the
 * outcome of each step into a Result.
 */
import { isHttpProtocol, parseLink } from '@/Links';
import {
  type BrowserOptions,
  isInAppBrowserAvailable,
  showInAppBrowser,
} from '@/Platform/Linking/inAppBrowser';

const browserOptions: BrowserOptions = {
  dismissButtonStyle: 'close',
  readerMode: false,
  showTitle: true,
  enableUrlBarHiding: true,
  enableDefaultShare: true,
};

type Result = { isSuccess: boolean; message: string };

/** Opens a page in the system's in-app browser. Never rejects: the result contains the error. */
export async function openInAppBrowser(url: string, useChrome = false): Promise<Result> {
  // The space is looked for in the raw string, because URL parsing can encode it and so hide it.
  if (!isHttpProtocol(parseLink(url)) || url.includes(' ')) return createErrorResult('MALFORM_URL');
  try {
    if (!(await isInAppBrowserAvailable())) return createErrorResult('WEBVIEW_NOT_AVAILABLE');
  } catch (error) {
    return createErrorResult(getErrorMessage(error));
  }
  // Undefined leaves the choice of browser to the platform module.
  const browserPackage = useChrome ? 'com.android.chrome' : undefined;
  try {
    const result = await showInAppBrowser(url, { ...browserOptions, browserPackage });
    return { isSuccess: true, message: JSON.stringify(result) };
  } catch (error) {
    // Encoded like the success message, so callers get JSON from this step either way; the earlier
    // errors are plain text.
    return createErrorResult(JSON.stringify(getErrorMessage(error)));
  }
}

const createErrorResult = (message: string): Result => ({ isSuccess: false, message });
const getErrorMessage = (error: unknown) =>
  error instanceof Error ? error.message : String(error);
