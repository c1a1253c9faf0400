import { logError } from '../log';
import { os } from '../os';
import { fetchAdvertisingId, getTrackingConsent } from './trackingConsent';

export const ATTrackingManagerAuthorizationStatusValues = {
  NotDetermined: 0,
  Restricted: 1,
  Denied: 2,
  Authorized: 3,
} as const;

const Status = ATTrackingManagerAuthorizationStatusValues;
type TrackingStatus = (typeof Status)[keyof typeof Status];

/** Returns the device's advertising ID, or an empty string if there is none or the user has disabled it. */
export async function getAdvertisingId(): Promise<string> {
  try {
    return (await fetchAdvertisingId()) ?? '';
  } catch (error) {
    logError('reading the advertising id', error);
    return '';
  }
}

/** Returns whether the user allows tracking. iOS asks once per installation, unless `shouldSkipPrompt` is true. */
export async function trackingAuthorizationStatus(
  shouldSkipPrompt: boolean,
): Promise<TrackingStatus> {
  if (os === 'android') return (await getAdvertisingId()) ? Status.Authorized : Status.Restricted;
  return statuses[await getTrackingConsent(shouldSkipPrompt)];
}

const statuses = {
  undetermined: Status.NotDetermined,
  denied: Status.Denied,
  granted: Status.Authorized,
};
