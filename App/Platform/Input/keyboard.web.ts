import { device } from '../BrowserOnly/browserDevice.web';
import { os } from '../os';
import type * as phone from './keyboard';

export const onKeyboardHidden: typeof phone.onKeyboardHidden = (listener) =>
  os === 'ios' ? () => {} : device.keyboardHidden.listen(listener);

/** Always 0: browsers resize the window when the keyboard opens. */
export const useKeyboardHeight = () => 0;

/** Prevents the default action of `mousedown`, which would move the focus away from the text field. */
export const keepKeyboardOpen = {
  onMouseDown(event: MouseEvent) {
    if (!(event.target instanceof HTMLTextAreaElement)) event.preventDefault();
  },
};

({ onKeyboardHidden, useKeyboardHeight, keepKeyboardOpen }) satisfies typeof phone;
