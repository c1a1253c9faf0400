/*
 * Sends analytics events about web pages, all in the WEBVIEW category. Each function picks an
 * action and its fields and passes them to report, which converts them and hands them to the
 * tracker.
 */
import { useMemo } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikDataWithTs } from '@/Analytics/toGaPiwikData';
import {
  EVT_ACTION,
  EVT_CATEGORY,
  type EVT_WEBVIEW_SHARE_ACTIONS,
  type EVT_WEBVIEW_SOURCE,
} from '@/Analytics/trackingTables';
import { useStore } from '@/Store/hooks';

type ValueOf<Table> = Table[keyof Table];
type ShareType = ValueOf<typeof EVT_WEBVIEW_SHARE_ACTIONS>;

const { WEBVIEW_START, WEBVIEW_CLICK_BACK, WEBVIEW_CLICK_CLOSE } = EVT_ACTION;
const { WEBVIEW_TRIGGER_SHARE, WEBVIEW_CLICK_SHARE } = EVT_ACTION;

/** What is told of the reader's doings at a web page. */
export function useWebViewReports() {
  const { getState } = useStore();
  // The memo keeps the same functions between renders while getState stays the same.
  return useMemo(() => {
    const report = (action: string, fields: object) =>
      Tracker.trackEvent(EVT_CATEGORY.WEBVIEW, action, toGaPiwikDataWithTs(fields));
    // Looked up when an event is sent, so a sign-in after the render counts. Null without a
    // profile.
    const accountId = () => getState().session.profile?.accountId ?? null;
    return {
      start: (url = '') => report(WEBVIEW_START, { account_Id: accountId(), target_url: url }),
      back: (canGoBack: boolean, url: string, source: ValueOf<typeof EVT_WEBVIEW_SOURCE>) =>
        report(canGoBack ? WEBVIEW_CLICK_BACK : WEBVIEW_CLICK_CLOSE, {
          account_Id: accountId(),
          current_url: url,
          source,
        }),
      // iPhones and Android phones report their share menus each in its own way.
      openActionSheet: (url: string) =>
        report(WEBVIEW_TRIGGER_SHARE, { account_Id: accountId(), current_url: url }),
      shareFromSheet: (type: ShareType, url: string) =>
        report(WEBVIEW_CLICK_SHARE, { account_Id: accountId(), type, current_url: url }),
      // Here the key is account_id with a small i; the sheet's events use account_Id. Merging the
      // two would change the data sent.
      openShareMenu: (url: string) =>
        report(WEBVIEW_TRIGGER_SHARE, { account_id: accountId(), current_url: url }),
      shareFromMenu: (type: ShareType, url: string) =>
        report(WEBVIEW_CLICK_SHARE, { account_id: accountId(), current_url: url, type }),
    };
  }, [getState]);
}
