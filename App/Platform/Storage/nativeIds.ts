import { os } from '../os';
import { storage } from './storage';

// Returns a function that stores an ID for native Android code. That code is not part of this project.
const createIdSetter = (key: string) => (id: string | number | null) => {
  if (os === 'ios') return Promise.resolve();
  return id ? storage.set(key, String(id)) : storage.remove(key);
};

export const setBucketIdToNative = createIdSetter('nativeBucketId');
export const setAccountIdToNative = createIdSetter('nativeAccountId');
