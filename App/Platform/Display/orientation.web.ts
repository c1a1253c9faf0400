import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './orientation';

/** The phone in the browser stands upright until it is turned by hand. */
export const lockPortrait = () => {};
export const unlockOrientation = () => {};
export const getOrientation = device.orientation.get;
export const onOrientationChange = device.orientation.listen;

({
  lockPortrait,
  unlockOrientation,
  getOrientation,
  onOrientationChange,
}) satisfies typeof phone;
