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
  device.mayStay = handler;
  onBrowserBack(close);
  // Fields keep their keys to themselves.
  addEventListener('keydown', escape, true);
};

/** A film that fills the screen lies over everything. */
function close(): boolean {
  if (!document.fullscreenElement) return device.close();
  void document.exitFullscreen();
  return true;
}

/** The key does what Android's button does: who writes leaves the field first. */
function escape(event: KeyboardEvent) {
  // Who writes Chinese takes back a syllable by it, and the app closes a sheet by one that nobody pressed.
  if (event.key !== 'Escape' || event.isComposing || !event.isTrusted) return;
  event.stopPropagation();
  const { activeElement } = document;
  if (activeElement instanceof HTMLElement && activeElement.matches(':read-write')) {
    activeElement.blur();
  } else close();
}

/** For frames, which keep their keys to themselves. */
export const pressEscape = () => void close();

({ onBackButton, onBeforeQuit }) satisfies typeof phone;
