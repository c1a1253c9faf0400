import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { AppActions } from '@/Backend/AppRedux';
import { getAdvertisingId } from '@/Platform/Permissions/tracking';
import type { ActionOf } from '@/Store/action';
import { call, put, type SagaGenerator } from '@/Store/effects';
import { waitForRestoredState } from '@/Store/waitForRestoredState';
import type { SystemEventActions } from './SystemEventsRedux';

/** Stores and tracks the push ID. First waits for the stored state, as the push service may report the ID earlier. */
export function* savePushId({
  pushId,
}: ActionOf<typeof SystemEventActions.pushIdReceived>): SagaGenerator {
  yield* waitForRestoredState();
  yield* put(AppActions.updateOnesignalPlayerId(pushId));
  const advertising_id = yield* call(getAdvertisingId);
  const ids = toGaPiwikData({ player_id: pushId, advertising_id });
  Tracker.trackEvent(EVT_CATEGORY.SESSION, EVT_ACTION.USER_ID, ids);
}
