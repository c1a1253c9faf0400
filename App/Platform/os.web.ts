import type * as phone from './os';

const query = new URLSearchParams(globalThis.location?.search);

/** The browser build simulates an Android phone, or an iPhone with `?os=ios` in the URL. */
export const os: 'android' | 'ios' = query.get('os') === 'ios' ? 'ios' : 'android';

/** The simulated OS version. To set another one, add `?os=android&version=28` to the URL. */
export const osVersion = query.get('version') ?? { android: '35', ios: '18.0' }[os];

({ os, osVersion }) satisfies typeof phone;
