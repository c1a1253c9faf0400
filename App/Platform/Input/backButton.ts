import { BackHandler } from 'react-native';

/**
 * Calls `handler` when the user presses Android's back button or, in browsers, the back button or the Escape key.
 * The newest handler is called first. A handler returns true if it has handled the press. If no handler does, the
 * app quits. Returns a function that removes the handler.
 */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/**
 * Sets the handler that is called if no other handler has handled the back button. Return true to keep the app
 * open. Register it before all other handlers, as the oldest is called last.
 */
export function onBeforeQuit(handler: () => boolean): void {
  onBackButton(handler);
}
