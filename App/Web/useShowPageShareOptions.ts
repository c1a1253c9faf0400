/*
 * Puts a page's URL and title behind an action sheet with three options: share, open in the
 * browser, cancel. Sharing first tracks the opened sheet, then passes the link to the share
 * function, and tracks a second event once a target is known. Opening in the browser sends no
 * event from here.
 */
import { EVT_WEBVIEW_SHARE_ACTIONS } from '@/Analytics/trackingTables';
import { share } from '@/Components/Share/share';
import { useActionSheet } from '@/Components/useActionSheet';
import { useTranslate } from '@/I18n/translator';
import { openURL } from '@/Platform/Linking/links';
import { useWebViewTrackers } from './useWebViewTrackers';

const { SHARE, COPY_LINK, OPEN_IN_BROWSER } = EVT_WEBVIEW_SHARE_ACTIONS;

/** Maps share targets of iOS to the type in analytics events. Other targets are logged as `SHARE`. */
const shareTypes: Partial<Record<string, typeof COPY_LINK | typeof OPEN_IN_BROWSER>> = {
  'com.apple.UIKit.activity.CopyToPasteboard': COPY_LINK,
  'com.google.chrome.ios.ShareExtension': OPEN_IN_BROWSER,
  'org.mozilla.ios.Firefox.ShareTo': OPEN_IN_BROWSER,
  'com.apple.UIKit.activity.AddToReadingList': OPEN_IN_BROWSER,
};

/** iOS: returns a function that opens the share options of a page. */
export function useShowPageShareOptions() {
  const t = useTranslate();
  const tracking = useWebViewTrackers();
  const showActionSheet = useActionSheet();

  const shareLink = (url: string, title: string) => {
    tracking.trackActionSheet(url);
    void share({ url, message: title }, ({ activityType }) => {
      // Without an activity type there is no share event, so a page can have an opened sheet and
      // no share.
      if (activityType) tracking.trackActionSheetShare(shareTypes[activityType] ?? SHARE, url);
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
        // Index 2, the cancel button, matches neither condition, so nothing happens.
        if (index === 1) void openURL(url);
      },
    );
}
