import { device } from '../BrowserOnly/browserDevice.web';
import { os } from '../os';
import type * as phone from './keyboard';

export const onKeyboardHidden: typeof phone.onKeyboardHidden = (listener) =>
  os === 'ios' ? () => {} : device.keyboardHidden.listen(listener);

/** Browsers make room themselves. */
export const useKeyboardHeight = () => 0;

/** A browser takes the focus away before the press is one. */
export const keepKeyboardOpen = {
  onMouseDown(event: MouseEvent) {
    if (!(event.target instanceof HTMLTextAreaElement)) event.preventDefault();
  },
};

({ onKeyboardHidden, useKeyboardHeight, keepKeyboardOpen }) satisfies typeof phone;
