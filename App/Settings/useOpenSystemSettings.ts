import { useEffect, useEffectEvent, useRef } from 'react';
import { onAppStateChange } from '@/Platform/appState';
import { goToSetting } from '@/Platform/device';

/** Returns a function that opens the app's system settings. Calls `onReturn` when the user comes back from there. */
export function useOpenSystemSettings(onReturn: () => void): () => void {
  const isOpenRef = useRef(false);
  const handleReturn = useEffectEvent(() => {
    if (!isOpenRef.current) return;
    isOpenRef.current = false;
    onReturn();
  });
  useEffect(() => onAppStateChange((state) => state === 'active' && handleReturn()), []);
  return () => {
    isOpenRef.current = true;
    goToSetting();
  };
}
