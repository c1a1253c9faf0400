import { device } from './browserDevice.web';
import type * as phone from './keyboard';
import { os } from './os';

export const onKeyboardHidden: typeof phone.onKeyboardHidden = (listener) =>
  os === 'ios' ? () => {} : device.keyboardHidden.listen(listener);

/** Browsers make room themselves. */
export const useKeyboardHeight = () => 0;

/** A browser takes the focus away before the press is one. */
export const keepsKeyboard = {
  onMouseDown(event: MouseEvent) {
    if (!(event.target instanceof HTMLTextAreaElement)) event.preventDefault();
  },
};

({ onKeyboardHidden, useKeyboardHeight, keepsKeyboard }) satisfies typeof phone;
