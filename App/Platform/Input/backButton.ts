import { BackHandler } from 'react-native';

/**
 * Calls `handler` when the user presses the back button or, in browsers, the Escape key.
 * - The newest handler is called first.
 * - A handler returns true if it has handled the press. If no handler does, the app quits.
 */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/** Return true to keep the app open. Register this handler before all others, as the oldest is called last. */
export function onBeforeQuit(handler: () => boolean): void {
  onBackButton(handler);
}
