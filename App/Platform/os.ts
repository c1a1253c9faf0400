import { Platform } from 'react-native';

/** The phone's system. The browser build plays one, see `os.web.ts`; nothing else asks the framework. */
export const os: 'android' | 'ios' = Platform.OS === 'ios' ? 'ios' : 'android';

/** Major and minor version of the system; on Android the API level. */
export const osVersion: string = String(Platform.Version);
