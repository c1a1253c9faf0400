import { device } from '../BrowserOnly/browserDevice.web';
import { onBrowserBack } from '../BrowserOnly/browserHistory.web';
import type * as phone from './backButton';

export const onBackButton: typeof phone.onBackButton = (handler) => {
  device.backHandlers.unshift(handler);
  return () => {
    const at = device.backHandlers.indexOf(handler);
    if (at >= 0) device.backHandlers.splice(at, 1);
  };
};

export const onBeforeQuit: typeof phone.onBeforeQuit = (handler) => {
  device.onBeforeQuit = handler;
  onBrowserBack(handleBack);
  // Capture the event: text fields don't let key events bubble.
  addEventListener('keydown', goBackOnEscape, true);
};

/** Exits full screen if a video covers the app. Otherwise calls the app's back handlers. */
function handleBack(): boolean {
  if (!document.fullscreenElement) return device.handleBackPress();
  void document.exitFullscreen();
  return true;
}

/** Treats the Escape key like Android's back button. If a text field has the focus, the key only ends editing. */
function goBackOnEscape(event: KeyboardEvent) {
  // Ignore keys that compose Chinese text, and the event that `actionSheet.web.tsx` dispatches to close a sheet.
  if (event.key !== 'Escape' || event.isComposing || !event.isTrusted) return;
  event.stopPropagation();
  const { activeElement } = document;
  if (activeElement instanceof HTMLElement && activeElement.matches(':read-write')) {
    activeElement.blur();
  } else handleBack();
}

/** Call it when the user presses Escape in an iframe, as the app doesn't receive the key events of iframes. */
export const handleEscapeKey = () => void handleBack();

({ onBackButton, onBeforeQuit }) satisfies typeof phone;
