import { useSyncExternalStore } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { distanceFromNow, type Time } from './DateUtils';
import { useTranslate } from './translator';

/** How long ago something was. It is true again when the reader comes back to the app. */
export function useTimeAgo(
  time: Time,
  format: 'dateFormat' | 'dateFormatWithHour' = 'dateFormat',
): string {
  const t = useTranslate();
  return useSyncExternalStore(onAppStateChange, () => distanceFromNow(time, t(format)));
}
