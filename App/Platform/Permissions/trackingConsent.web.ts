import { device } from '../BrowserOnly/browserDevice.web';
import { os } from '../os';
import type * as phone from './trackingConsent';

export const fetchAdvertisingId = async () =>
  os === 'android' || device.trackingConsent.get() === 'granted'
    ? device.advertisingId.get()
    : null;

export async function getTrackingConsent(shouldSkipPrompt: boolean) {
  // Simulates a user who accepts the prompt, unless `browserDevice` has set another status.
  if (!shouldSkipPrompt && device.trackingConsent.get() === 'undetermined') {
    device.trackingConsent.set('granted');
  }
  return device.trackingConsent.get();
}

({ fetchAdvertisingId, getTrackingConsent }) satisfies typeof phone;
