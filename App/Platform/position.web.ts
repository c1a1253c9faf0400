import { device } from './browserDevice.web';
import type * as phone from './position';

export async function readPosition() {
  const position = device.position.get();
  if (!position) throw new Error('The phone does not know where it is');
  return position;
}

({ readPosition }) satisfies typeof phone;
