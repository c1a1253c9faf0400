import { BackHandler } from 'react-native';

/**
 * Android's back button. The newest handler is asked first; the first that answers true has handled
 * the press, and when none does the app quits. In browsers their own "back" and the Escape key do the same.
 */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/**
 * Asked before the app quits, since nothing is left to close; true keeps it open. It has to listen before all
 * others.
 */
export function onBeforeQuit(handler: () => boolean): void {
  onBackButton(handler);
}
