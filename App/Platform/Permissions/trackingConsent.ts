/*
 * Wraps the system's tracking permission and advertising ID. Only the request, which may show a
 * prompt, goes through the prompt queue, so just reading the status never waits for another
 * prompt.
 */
import {
  getAdvertisingIdAsync,
  getTrackingPermissionsAsync,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';
import { queueSystemPrompt } from './systemPromptQueue';

export type TrackingConsent = 'undetermined' | 'denied' | 'granted';

export const fetchAdvertisingId = (): Promise<string | null> => getAdvertisingIdAsync();

export async function getTrackingConsent(shouldSkipPrompt: boolean): Promise<TrackingConsent> {
  const { status } = await (shouldSkipPrompt
    ? getTrackingPermissionsAsync()
    : queueSystemPrompt(requestTrackingPermissionsAsync));
  return status;
}
