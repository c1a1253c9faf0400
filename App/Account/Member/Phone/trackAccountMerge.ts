/*
 * Combines device, account and bucket identifiers from the given state with the caller's fields,
 * and sends them as one event.
 */
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { nowInSeconds } from '@/I18n/DateUtils';
import { getDeviceId } from '@/Platform/device';
import type { StoreState } from '@/Store/state';
import { getSsoAccountId } from '../../Sso/AuthSelectors';

/** Sends the analytics event for a step of merging two accounts. */
export function trackAccountMerge({ auth, app }: StoreState, action: string, extraFields?: object) {
  // The extra fields are spread last, so one named like a common field, such as ts, would replace
  // it.
  const payload = {
    uid: getDeviceId(),
    account_id: getSsoAccountId(auth),
    bucket_id: app.bucketId,
    ts: nowInSeconds(),
    ...extraFields,
  };
  Tracker.trackEvent(EVT_CATEGORY.ACCOUNT_MERGE, action, toGaPiwikData(payload));
}
