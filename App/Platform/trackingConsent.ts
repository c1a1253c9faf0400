/*
 * Reads the advertising ID and reads or requests consent to tracking.
 */
import {
  getAdvertisingIdAsync,
  getTrackingPermissionsAsync,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';
import { askInTurn } from './systemQuestion';

export type TrackingConsent = 'undetermined' | 'denied' | 'granted';

export const readAdvertisingId = (): Promise<string | null> => getAdvertisingIdAsync();

export async function trackingConsent(isReadOnly: boolean): Promise<TrackingConsent> {
  // Only the request can bring up a question, so it alone queues in `askInTurn`; reading doesn't
  // wait.
  const { status } = await (isReadOnly
    ? getTrackingPermissionsAsync()
    : askInTurn(requestTrackingPermissionsAsync));
  return status;
}
