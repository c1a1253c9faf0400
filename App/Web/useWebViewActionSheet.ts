/*
 * Lets the reader share a page or open it in the browser, and reports the sharing. The returned
 * function shows the options; the chosen index leads either to shareLink, which reports before and
 * after the share, or straight to openURL.
 */
import { EVT_WEBVIEW_SHARE_ACTIONS } from '@/Analytics/trackingTables';
import { share } from '@/Components/Share/share';
import { useActionSheet } from '@/Components/useActionSheet';
import { useTranslate } from '@/I18n/translator';
import { openURL } from '@/Platform/Linking/links';
import { useWebViewReports } from './useWebViewReports';

const { SHARE, COPY_LINK, OPEN_IN_BROWSER } = EVT_WEBVIEW_SHARE_ACTIONS;

/** How a share is reported that went to one of these; any other is a plain share. */
const types: Partial<Record<string, typeof COPY_LINK | typeof OPEN_IN_BROWSER>> = {
  'com.apple.UIKit.activity.CopyToPasteboard': COPY_LINK,
  'com.google.chrome.ios.ShareExtension': OPEN_IN_BROWSER,
  'org.mozilla.ios.Firefox.ShareTo': OPEN_IN_BROWSER,
  'com.apple.UIKit.activity.AddToReadingList': OPEN_IN_BROWSER,
};

/** What an iPhone can do with the page. */
export function useWebViewActionSheet() {
  const t = useTranslate();
  const reports = useWebViewReports();
  const showActionSheet = useActionSheet();

  const shareLink = (url: string, title: string) => {
    // Reported before the share starts, so it counts even if the reader then picks no target.
    reports.openActionSheet(url);
    void share({ url, message: title }, ({ activityType }) => {
      // Chrome's extension, for example, is reported as OPEN_IN_BROWSER, and a target missing from
      // the table as SHARE.
      if (activityType) reports.shareFromSheet(types[activityType] ?? SHARE, url);
    });
  };

  return (url: string, title: string) =>
    showActionSheet(
      {
        options: [t('shareDialog.share'), t('shareDialog.browser'), t('cancel')],
        cancelButtonIndex: 2,
      },
      (index) => {
        if (index === 0) shareLink(url, title);
        if (index === 1) void openURL(url);
      },
    );
}
