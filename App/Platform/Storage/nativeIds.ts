import { os } from '../os';
import { storage } from './storage';

// The app's own native part on Android keeps these two for its own use. It is not in this project;
// the ids wait for it in the key-value store.
const hand = (key: string) => (id: string | number | null) => {
  if (os === 'ios') return Promise.resolve();
  return id ? storage.set(key, String(id)) : storage.remove(key);
};

export const setBucketIdToNative = hand('nativeBucketId');
export const setAccountIdToNative = hand('nativeAccountId');
