import { BackHandler } from 'react-native';

/**
 * Android's back button. The newest handler is asked first; the first that answers true has handled
 * the press, and when none does the app quits.
 */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}
