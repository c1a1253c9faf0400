/*
 * Keeps back handlers in the shared device's list, newest first.
 */
import type * as phone from './backButton';
import { device } from './browserDevice.web';

export const onBackButton: typeof phone.onBackButton = (handler) => {
  device.backHandlers.unshift(handler);
  return () => {
    const at = device.backHandlers.indexOf(handler);
    // At a second call the index is -1, and splice would remove the last handler.
    if (at >= 0) device.backHandlers.splice(at, 1);
  };
};

({ onBackButton }) satisfies typeof phone;
