import { Platform } from 'react-native';

/** The phone's OS. Use it instead of `Platform.OS`, as the browser build simulates a phone: see `os.web.ts`. */
export const os: 'android' | 'ios' = Platform.OS === 'ios' ? 'ios' : 'android';

/** The OS version, e.g. "18.0". On Android, the API level. */
export const osVersion: string = String(Platform.Version);
