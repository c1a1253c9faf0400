import { isAvailableAsync, requestReview } from 'expo-store-review';

/** Shows the system's own question for stars; false where there is none. */
export async function requestStoreReview(): Promise<boolean> {
  if (!(await isAvailableAsync())) return false;
  await requestReview();
  return true;
}
