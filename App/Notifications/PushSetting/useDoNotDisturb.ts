import { useState } from 'react';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { UserSettingActions } from '@/Settings';
import { useDispatch, useSelector } from '@/Store/hooks';
import {
  convertToUTC,
  getDoNotDisturbInitalValues,
  getTimePeriod,
  type Period,
  sendDoNotDisturbTag,
} from './quietHours';
import { trackTap } from './usePushSwitch';

/** The hours in which no pushes are to come. The reader sees them in the phone's own time. */
export function useDoNotDisturb() {
  const dispatch = useDispatch();
  const { doNotDisturbPeriod, isPushEnabled } = useSelector(({ userSetting }) => userSetting);
  const [period, setPeriod] = useState(() => getDoNotDisturbInitalValues(doNotDisturbPeriod));

  const store = (isEnabled: boolean, { from, to }: Period) => {
    const [start, end] = [convertToUTC(from), convertToUTC(to)];
    dispatch(UserSettingActions.updateDoNotDisturbPeriod(isEnabled, start, end));
    sendDoNotDisturbTag(isEnabled ? getTimePeriod(start, end) : []);
  };
  return {
    isEnabled: doNotDisturbPeriod.isEnabled,
    areHoursShown: doNotDisturbPeriod.isEnabled && isPushEnabled,
    period,
    pick(picked: Partial<Period>) {
      const changed = { ...period, ...picked };
      setPeriod(changed);
      store(true, changed);
    },
    switchTo(isEnabled: boolean) {
      store(isEnabled, period);
      trackTap(EVT_ACTION.TAP_DISTURB, isEnabled);
    },
  };
}
