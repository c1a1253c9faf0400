import {
  getAdvertisingIdAsync,
  getTrackingPermissionsAsync,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';
import { queueSystemPrompt } from './systemPromptQueue';

export type TrackingConsent = 'undetermined' | 'denied' | 'granted';

export const fetchAdvertisingId = (): Promise<string | null> => getAdvertisingIdAsync();

export async function getTrackingConsent(isReadOnly: boolean): Promise<TrackingConsent> {
  const { status } = await (isReadOnly
    ? getTrackingPermissionsAsync()
    : queueSystemPrompt(requestTrackingPermissionsAsync));
  return status;
}
