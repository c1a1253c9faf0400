import { device } from '../BrowserOnly/browserDevice.web';
import { os } from '../os';
import type * as phone from './keyboard';

export const onKeyboardHidden: typeof phone.onKeyboardHidden = (listener) =>
  os === 'ios' ? () => {} : device.keyboardHidden.listen(listener);

/** Browsers resize the window for the keyboard. */
export const useKeyboardHeight = () => 0;

/** Browsers move the focus on `mousedown`, before the press is complete. */
export const keepKeyboardOpen = {
  onMouseDown(event: MouseEvent) {
    if (!(event.target instanceof HTMLTextAreaElement)) event.preventDefault();
  },
};

({ onKeyboardHidden, useKeyboardHeight, keepKeyboardOpen }) satisfies typeof phone;
