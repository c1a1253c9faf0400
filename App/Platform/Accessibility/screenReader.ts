import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import { logError } from '../log';

/** VoiceOver or TalkBack reads out what the screen shows. */
export function useIsScreenReaderEnabled(): boolean {
  const [isReadOut, setIsReadOut] = useState(false);
  useEffect(() => {
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', setIsReadOut);
    AccessibilityInfo.isScreenReaderEnabled().then(setIsReadOut, (error) =>
      logError('asking for a screen reader', error),
    );
    return () => subscription.remove();
  }, []);
  return isReadOut;
}
