/*
 * Takes the orientation and its changes from the `device` object, which the simulated phone
 * shares, instead of from the window's dimensions.
 */
import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './orientation';

/** No-op: only `browserDevice` rotates the simulated phone. */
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
