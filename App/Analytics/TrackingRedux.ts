/*
 * Lets code track events and screen views by dispatching actions, which two sagas pass on to the
 * app-wide `Tracker`. For events, the saga first adds default fields and converts the result to a
 * payload.
 */
import type { ActionOf } from '@/Store/action';
import { call, type SagaGenerator, select } from '@/Store/effects';
import { takeEvery } from '@/Store/sagas';
import { defineSlice } from '@/Store/slice';
import { accountIdSlot } from './accountIdSlot';
import { Tracker } from './Tracker';
import { toGaPiwikData } from './toGaPiwikData';

type Event = { category: string; action: string; value?: object };

/** Actions that track events. They don't change the state. */
export const { Actions: TrackingActions } = defineSlice(
  { key: 'tracking', prefix: 'T_TRACKING_', initial: null, resetOn: 'nothing' },
  (on) => ({
    /** Adds the account ID and the time to the event, unless `isFillDefaultData` is false. */
    trackEvent: on((payload: Event, isFillDefaultData = true) => ({ payload, isFillDefaultData })),
    trackScreenView: on((screenName: string) => ({ screenName })),
  }),
);

function* trackEvent({
  payload: { category, action, value },
  isFillDefaultData,
}: ActionOf<typeof TrackingActions.trackEvent>): SagaGenerator {
  // Reads the slot for each event instead of once on import, because its selector is only set at
  // app start.
  const account_id = yield* select(accountIdSlot.get());
  const defaults = isFillDefaultData ? { account_id, ts: Date.now() } : {};
  // The event's own fields come last and win: a `value` with `ts: 5` keeps 5. An undefined `value`
  // adds nothing.
  Tracker.trackEvent(category, action, toGaPiwikData({ ...defaults, ...value }));
}

function* trackScreenView({
  screenName,
}: ActionOf<typeof TrackingActions.trackScreenView>): SagaGenerator {
  // The method can be passed without its object, because it doesn't use `this`.
  yield* call(Tracker.trackScreenView, screenName);
}

export const trackingSagas = [
  takeEvery(TrackingActions.trackEvent, trackEvent),
  takeEvery(TrackingActions.trackScreenView, trackScreenView),
];
