/*
 * Builds the functions through which the events of web pages reach the tracker. They share track,
 * which fixes the category and converts the fields, and getAccountId, which reads the store anew
 * for every event. As the store is read late, the functions can be kept across renders without
 * holding an old account.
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

/** Returns functions that send the analytics events of web pages. */
export function useWebViewTrackers() {
  const { getState } = useStore();
  return useMemo(() => {
    const track = (action: string, fields: object) =>
      Tracker.trackEvent(EVT_CATEGORY.WEBVIEW, action, toGaPiwikDataWithTs(fields));
    const getAccountId = () => getState().session.profile?.accountId ?? null;
    return {
      // A call without a URL still sends target_url, as an empty string.
      trackOpen: (url = '') =>
        track(WEBVIEW_START, { account_Id: getAccountId(), target_url: url }),
      // One call covers both cases: true is tracked as a step back, false as closing the page.
      trackBack: (canGoBack: boolean, url: string, source: ValueOf<typeof EVT_WEBVIEW_SOURCE>) =>
        track(canGoBack ? WEBVIEW_CLICK_BACK : WEBVIEW_CLICK_CLOSE, {
          account_Id: getAccountId(),
          current_url: url,
          source,
        }),
      // The action sheet (iOS) and the share menu (Android) send different field names.
      trackActionSheet: (url: string) =>
        track(WEBVIEW_TRIGGER_SHARE, { account_Id: getAccountId(), current_url: url }),
      trackActionSheetShare: (type: ShareType, url: string) =>
        track(WEBVIEW_CLICK_SHARE, { account_Id: getAccountId(), type, current_url: url }),
      // account_id here, account_Id above: the spelling is part of the event.
      trackShareMenu: (url: string) =>
        track(WEBVIEW_TRIGGER_SHARE, { account_id: getAccountId(), current_url: url }),
      trackShareMenuShare: (type: ShareType, url: string) =>
        track(WEBVIEW_CLICK_SHARE, { account_id: getAccountId(), current_url: url, type }),
    };
  }, [getState]);
}
