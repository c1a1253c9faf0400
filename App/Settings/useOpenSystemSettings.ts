import { useEffect, useEffectEvent, useRef } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { goToSetting } from '@/Platform/device';

/** Leads to the app's page in the system's settings. Each time the reader is back from there, `onReturn` runs. */
export function useOpenSystemSettings(onReturn: () => void): () => void {
  const isThere = useRef(false);
  const comeBack = useEffectEvent(() => {
    if (!isThere.current) return;
    isThere.current = false;
    onReturn();
  });
  useEffect(() => onAppStateChange((state) => state === 'active' && comeBack()), []);
  return () => {
    isThere.current = true;
    goToSetting();
  };
}
