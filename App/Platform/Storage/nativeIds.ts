import { os } from '../os';
import { storage } from './storage';

// On Android, native code that is not part of this project needs these IDs. They are stored for it here.
const createIdSetter = (key: string) => (id: string | number | null) => {
  if (os === 'ios') return Promise.resolve();
  return id ? storage.set(key, String(id)) : storage.remove(key);
};

export const setBucketIdToNative = createIdSetter('nativeBucketId');
export const setAccountIdToNative = createIdSetter('nativeAccountId');
