/*
 * Reads the position from the simulated device, and rejects when none is set there.
 */
import { device } from './BrowserOnly/browserDevice.web';
import type * as phone from './position';

export async function getCurrentPosition() {
  const position = device.position.get();
  if (!position) throw new Error('The position is not available');
  return position;
}

({ getCurrentPosition }) satisfies typeof phone;
