/*
 * Connects the do-not-disturb controls to the store and the push service. The period lives in
 * component state, and both functions that change the setting pass through one step that converts
 * it to UTC, dispatches it and sends the tags.
 */
import { useState } from 'react';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { UserSettingActions } from '@/Settings';
import { useDispatch, useSelector } from '@/Store/hooks';
import {
  convertToUTC,
  getDoNotDisturbInitalValues,
  getTimePeriod,
  type HourRange,
  sendDoNotDisturbTag,
} from './doNotDisturbHours';
import { trackNotificationSetting } from './usePushSwitch';

/**
 * Returns the do-not-disturb period in local time, and functions to change it. The store contains the period in UTC.
 */
export function useDoNotDisturb() {
  const dispatch = useDispatch();
  const { doNotDisturbPeriod, isPushEnabled } = useSelector(({ userSetting }) => userSetting);
  // The initializer runs on the first render alone, so later changes of the stored period don't
  // reach this state.
  const [period, setPeriod] = useState(() => getDoNotDisturbInitalValues(doNotDisturbPeriod));

  const save = (isEnabled: boolean, { from, to }: HourRange) => {
    const [start, end] = [convertToUTC(from), convertToUTC(to)];
    dispatch(UserSettingActions.updateDoNotDisturbPeriod(isEnabled, start, end));
    // When the setting is off, the empty list turns all 24 tags to 'false', so no hour stays
    // muted.
    sendDoNotDisturbTag(isEnabled ? getTimePeriod(start, end) : []);
  };
  return {
    isEnabled: doNotDisturbPeriod.isEnabled,
    shouldShowHours: doNotDisturbPeriod.isEnabled && isPushEnabled,
    period,
    changePeriod(change: Partial<HourRange>) {
      // Saved from this object, because `period` keeps its old value until the next render.
      const newPeriod = { ...period, ...change };
      setPeriod(newPeriod);
      save(true, newPeriod);
    },
    setEnabled(isEnabled: boolean) {
      // Switching off saves the hours too, so they are still there when the user switches on
      // again.
      save(isEnabled, period);
      trackNotificationSetting(EVT_ACTION.TAP_DISTURB, isEnabled);
    },
  };
}
