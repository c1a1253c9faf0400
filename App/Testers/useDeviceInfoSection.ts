/*
 * Gathers identifiers and platform facts into one section for the debug menu. Store values and
 * direct device calls are there on the first render, while `useAsyncValue` fills in the rest and
 * renders again. ID rows open `CommonInfoScreen`, and the other facts are readable in the row
 * itself.
 */
import { useEffect, useState } from 'react';
import type { MenuSection } from '@/Components/MenuRow/MenuPage';
import { useNavigation } from '@/Navigation/useNavigation';
import { getBuildNumber, getDeviceId, hasGms, hasHms } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { getAdvertisingId } from '@/Platform/Permissions/tracking';
import { getPushId } from '@/Platform/Push/push';
import { useSelector } from '@/Store/hooks';

export function useDeviceInfoSection(): MenuSection {
  const { navigate } = useNavigation();
  const { onesignalPlayerId, testerKey } = useSelector(({ app }) => app);
  const profile = useSelector(({ session }) => session.profile);
  // Only a fallback: the row prefers `onesignalPlayerId` from the store and uses this value if
  // that is `null` or `undefined`.
  const pushId = useAsyncValue(getPushId, null);

  /** Creates a row that opens a screen where the tester can copy the ID. */
  const createIdRow = (label: string, title: string, value: string | number | null | undefined) =>
    ({
      key: label,
      label,
      rightComponent: 'arrow',
      // The screen expects a string, so a numeric ID is converted, and a missing one, such as the
      // user ID without a profile, becomes `''`.
      onPressRow: () => navigate('CommonInfoScreen', { title, displayData: String(value ?? '') }),
    }) as const;

  // The rows are evaluated from top to bottom, including their `useAsyncValue` calls, so these
  // hooks must stay unconditional.
  return {
    key: 'DeviceInfo',
    hasBottomDivider: true,
    rows: [
      createIdRow('Device ID', 'Device Id', getDeviceId()),
      createIdRow('User ID', 'User Id', profile?.userId),
      createIdRow('Account ID', 'Account Id', profile?.accountId),
      createIdRow('OneSignal Player ID', 'OneSignal Id', onesignalPlayerId ?? pushId),
      createIdRow('Advertising ID', 'Advertising ID', useAsyncValue(getAdvertisingId, '')),
      createValueRow('Build number', getBuildNumber()),
      {
        key: 'testerKey',
        label: 'Tester Key',
        rightComponent: 'arrowWithLabel',
        rightLabel: testerKey ?? '',
        onPressRow: () => navigate('DebugModeTesterKey'),
      },
      createValueRow('Hermes', 'HermesInternal' in globalThis ? 'Used' : 'Unused'),
      createValueRow('GMS availability', String(useAsyncValue(hasGms, false))),
      createValueRow('HMS availability', String(useAsyncValue(hasHms, false))),
    ],
  };
}

/**
 * The label doubles as the row's key, so it must be unique within the section.
 */
const createValueRow = (label: string, rightLabel: string) =>
  ({ key: label, label, rightComponent: 'label', rightLabel, selectable: true }) as const;

/** Returns `initialValue` until the promise of `load` resolves. */
function useAsyncValue<Value>(load: () => Promise<Value>, initialValue: Value): Value {
  const [value, setValue] = useState(initialValue);
  // Runs once per `load` function, so callers must pass a stable reference and not an inline arrow
  // function. If the promise rejects, the error is logged and the row keeps its initial value, for
  // example `false` for GMS availability.
  useEffect(() => {
    load().then(setValue, (error) => logError('loading device information', error));
  }, [load]);
  return value;
}
