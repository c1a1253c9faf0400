/*
 * Passes the account ID, or its absence, to push tags, native storage and analytics.
 */
import { Tracker } from '@/Analytics/Tracker';
import { logError } from '@/Platform/log';
import { deletePushTag, sendPushTags } from '@/Platform/Push/push';
import { setAccountIdToNative } from '@/Platform/Storage/nativeIds';

/** Tells everybody outside the store who goes by the account. */
export function tellAccountId(accountId: string | null) {
  if (accountId) sendPushTags({ accountId });
  else deletePushTag('accountId');
  // Not awaited: a failure is only logged and doesn't hold up the tracker.
  setAccountIdToNative(accountId).catch((error) => logError('handing on the account id', error));
  Tracker.setProfile({ accountId });
}
