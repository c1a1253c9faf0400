import AsyncStorage from '@react-native-async-storage/async-storage';

type Entries = readonly (readonly [key: string, value: string])[];

/** The device's key-value store. In the browser it is the page's localStorage. */
export const storage = {
  get: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  set: (key: string, value: string): Promise<void> => AsyncStorage.setItem(key, value),
  remove: (...keys: string[]): Promise<void> => AsyncStorage.multiRemove(keys),

  /** What stands under keys that begin so, in the order of the keys. */
  async getAll(prefix: string): Promise<Entries> {
    const keys = (await AsyncStorage.getAllKeys()).filter((key) => key.startsWith(prefix));
    const entries = await AsyncStorage.multiGet(keys.sort());
    return entries.flatMap(([key, value]) => (value === null ? [] : [[key, value]]));
  },
  /** All of them or, when the app ends on the way, none. */
  setAll: (entries: Entries): Promise<void> =>
    AsyncStorage.multiSet(entries.map(([key, value]) => [key, value])),
};
