import { Tracker } from '@/Analytics/Tracker';
import { logError } from '@/Platform/log';
import { deletePushTag, sendPushTags } from '@/Platform/Push/push';
import { setAccountIdToNative } from '@/Platform/Storage/nativeIds';

/** Passes the account ID to push tags, native code and analytics. Null after a sign-out. */
export function syncAccountIdToPushAndAnalytics(accountId: string | null) {
  if (accountId) sendPushTags({ accountId });
  else deletePushTag('accountId');
  setAccountIdToNative(accountId).catch((error) =>
    logError('passing the account id to native code', error),
  );
  Tracker.setProfile({ accountId });
}
