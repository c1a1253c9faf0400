import type * as phone from './os';

const address = new URLSearchParams(globalThis.location?.search);

/** The browser build simulates an Android phone, or an iPhone with `?os=ios` in the URL. */
export const os: 'android' | 'ios' = address.get('os') === 'ios' ? 'ios' : 'android';

/** Set another version with `?os=android&version=28`. */
export const osVersion = address.get('version') ?? { android: '35', ios: '18.0' }[os];

({ os, osVersion }) satisfies typeof phone;
