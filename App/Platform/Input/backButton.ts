import { BackHandler } from 'react-native';

/**
 * Handles Android's back button; in browsers, the browser's back button and the Escape key. The newest
 * handler is called first. A handler returns true if it has handled the press. If none does, the app quits.
 */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/**
 * Sets the handler that is called if no other one has handled the back button. Return true to keep the app
 * open. Register it before all other handlers, as the oldest is called last.
 */
export function onBeforeQuit(handler: () => boolean): void {
  onBackButton(handler);
}
