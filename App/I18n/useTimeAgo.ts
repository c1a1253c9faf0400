import { useSyncExternalStore } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { distanceFromNow, type Time } from './DateUtils';
import { useTranslate } from './translator';

/** Returns a relative time such as "3小时前", and updates it whenever the app becomes active. */
export function useTimeAgo(
  time: Time,
  format: 'dateFormat' | 'dateFormatWithHour' = 'dateFormat',
): string {
  const t = useTranslate();
  return useSyncExternalStore(onAppStateChange, () => distanceFromNow(time, t(format)));
}
