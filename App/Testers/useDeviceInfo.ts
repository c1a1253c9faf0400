/*
 * Builds a menu section from three sources: direct device calls, the store, and promises that
 * `useAnswer` turns into state. Rows that wait for a promise start with a placeholder and update
 * once it resolves.
 */
import { useEffect, useState } from 'react';
import type { MenuSection } from '@/Components/MenuRow/MenuPage';
import { useNavigation } from '@/Navigation/useNavigation';
import { getBuildNumber, getDeviceId, hasGms, hasHms } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { getAdvertisingId } from '@/Platform/Permissions/tracking';
import { getPushId } from '@/Platform/Push/push';
import { useSelector } from '@/Store/hooks';

export function useDeviceInfo(): MenuSection {
  const { navigate } = useNavigation();
  const { onesignalPlayerId, testerKey } = useSelector(({ app }) => app);
  const profile = useSelector(({ session }) => session.profile);
  // Stands in for the player ID while the store has none. Until the promise resolves it is `null`,
  // which the row passes on as an empty string.
  const pushId = useAnswer(getPushId, null);

  /** Opens a screen that copies the id. */
  const id = (label: string, title: string, value: string | number | null | undefined) =>
    ({
      key: label,
      label,
      rightComponent: 'arrow',
      // `??` replaces only `null` and `undefined`, so an ID of `0` is still shown as `0`.
      onPressRow: () => navigate('CommonInfoScreen', { title, displayData: String(value ?? '') }),
    }) as const;

  // Some rows call `useAnswer` inside this literal. Putting such a row under a condition would
  // change the order of hooks between renders, which React forbids.
  return {
    key: 'DeviceInfo',
    hasBottomDivider: true,
    rows: [
      id('Device ID', 'Device Id', getDeviceId()),
      id('User ID', 'User Id', profile?.userId),
      id('Account ID', 'Account Id', profile?.accountId),
      id('OneSignal Player ID', 'OneSignal Id', onesignalPlayerId ?? pushId),
      id('Advertising ID', 'Advertising ID', useAnswer(getAdvertisingId, '')),
      fact('Build number', getBuildNumber()),
      {
        key: 'testerKey',
        label: 'Tester Key',
        rightComponent: 'arrowWithLabel',
        rightLabel: testerKey ?? '',
        onPressRow: () => navigate('DebugModeTesterKey'),
      },
      fact('Hermes', 'HermesInternal' in globalThis ? 'Used' : 'Unused'),
      fact('GMS availability', String(useAnswer(hasGms, false))),
      fact('HMS availability', String(useAnswer(hasHms, false))),
    ],
  };
}

const fact = (label: string, rightLabel: string) =>
  ({ key: label, label, rightComponent: 'label', rightLabel, selectable: true }) as const;

/** What the device tells after a while. */
function useAnswer<Value>(ask: () => Promise<Value>, atFirst: Value): Value {
  const [answer, setAnswer] = useState(atFirst);
  // `ask` needs a stable identity, as the imported functions have. An inline arrow function would
  // be new on each render and ask again each time. After a rejection, the answer stays as it was.
  useEffect(() => {
    ask().then(setAnswer, (error) => logError('asking the device', error));
  }, [ask]);
  return answer;
}
