import { useSyncExternalStore } from 'react';
import { distanceFromNow, type Time } from '@/I18n/DateUtils';
import { t } from '@/I18n/translator';
import { onAppStateChange } from '@/Platform/appState';

/** How long ago something in a list came out. It is true again when the reader comes back to the app. */
export const useAge = (time: Time) =>
  useSyncExternalStore(onAppStateChange, () => distanceFromNow(time, t('dateFormat')));
