import AsyncStorage from '@react-native-async-storage/async-storage';

type Entries = readonly (readonly [key: string, value: string])[];

/** The device's key-value store. In browsers it is `localStorage`. */
export const storage = {
  get: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  set: (key: string, value: string): Promise<void> => AsyncStorage.setItem(key, value),
  remove: (...keys: string[]): Promise<void> => AsyncStorage.multiRemove(keys),

  /** All entries whose keys start with `prefix`, sorted by key. */
  async getAll(prefix: string): Promise<Entries> {
    const keys = (await AsyncStorage.getAllKeys()).filter((key) => key.startsWith(prefix));
    const entries = await AsyncStorage.multiGet(keys.sort());
    return entries.flatMap(([key, value]) => (value === null ? [] : [[key, value]]));
  },
  /** Stores all entries or none: if the OS kills the app while it writes, no entry is stored. */
  setAll: (entries: Entries): Promise<void> =>
    AsyncStorage.multiSet(entries.map(([key, value]) => [key, value])),
};
