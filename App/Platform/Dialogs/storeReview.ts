import { isAvailableAsync, requestReview } from 'expo-store-review';

/** Shows the system's in-app review prompt. Returns false if the device has none. */
export async function requestStoreReview(): Promise<boolean> {
  if (!(await isAvailableAsync())) return false;
  await requestReview();
  return true;
}
