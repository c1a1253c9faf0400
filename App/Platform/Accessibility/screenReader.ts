/*
 * Subscribes to changes on mount and also asks for the current state, because the event reports
 * only later changes; the result is false until an answer arrives.
 */
import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import { logError } from '../log';

/** True while VoiceOver or TalkBack is on. */
export function useIsScreenReaderEnabled(): boolean {
  const [isEnabled, setIsEnabled] = useState(false);
  useEffect(() => {
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', setIsEnabled);
    AccessibilityInfo.isScreenReaderEnabled().then(setIsEnabled, (error) =>
      logError('checking for a screen reader', error),
    );
    return () => subscription.remove();
  }, []);
  return isEnabled;
}
