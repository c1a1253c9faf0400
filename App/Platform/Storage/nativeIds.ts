import { os } from '../os';
import { storage } from './storage';

// Returns a function that stores an ID on Android, where native code outside of this project reads it.
const createSetterForNativeCode = (storageKey: string) => (id: string | number | null) => {
  if (os === 'ios') return Promise.resolve();
  return id ? storage.set(storageKey, String(id)) : storage.remove(storageKey);
};

export const setBucketIdToNative = createSetterForNativeCode('nativeBucketId');
export const setAccountIdToNative = createSetterForNativeCode('nativeAccountId');
