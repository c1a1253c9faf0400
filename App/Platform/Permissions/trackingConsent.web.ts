import { device } from '../BrowserOnly/browserDevice.web';
import { os } from '../os';
import type * as phone from './trackingConsent';

export const fetchAdvertisingId = async () =>
  os === 'android' || device.trackingConsent.get() === 'granted'
    ? device.advertisingId.get()
    : null;

export async function getTrackingConsent(isReadOnly: boolean) {
  // A reader who is asked agrees, unless the device was told otherwise before.
  if (!isReadOnly && device.trackingConsent.get() === 'undetermined') {
    device.trackingConsent.set('granted');
  }
  return device.trackingConsent.get();
}

({ fetchAdvertisingId, getTrackingConsent }) satisfies typeof phone;
