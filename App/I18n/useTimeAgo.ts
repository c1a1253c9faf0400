import { useSyncExternalStore } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { distanceFromNow, type Time } from './DateUtils';
import { useTranslate } from './translator';

/** "3小时前", updated whenever the app becomes active. */
export function useTimeAgo(
  time: Time,
  format: 'dateFormat' | 'dateFormatWithHour' = 'dateFormat',
): string {
  const t = useTranslate();
  return useSyncExternalStore(onAppStateChange, () => distanceFromNow(time, t(format)));
}
