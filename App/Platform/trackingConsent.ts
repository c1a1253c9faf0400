import {
  getAdvertisingIdAsync,
  getTrackingPermissionsAsync,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';

export type TrackingConsent = 'undetermined' | 'denied' | 'granted';

export const readAdvertisingId = (): Promise<string | null> => getAdvertisingIdAsync();

export async function trackingConsent(isReadOnly: boolean): Promise<TrackingConsent> {
  const ask = isReadOnly ? getTrackingPermissionsAsync : requestTrackingPermissionsAsync;
  return (await ask()).status;
}
