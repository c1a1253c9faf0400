import AsyncStorage from '@react-native-async-storage/async-storage';

/** The device's key-value store. In browsers it is `localStorage`. */
export const storage = {
  get: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  set: (key: string, value: string): Promise<void> => AsyncStorage.setItem(key, value),
  remove: (key: string): Promise<void> => AsyncStorage.removeItem(key),
};
