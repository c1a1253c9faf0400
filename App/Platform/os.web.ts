import type * as phone from './os';

/** The browser build plays an Android phone, or an iPhone when its address carries `?os=ios`. */
export const os: 'android' | 'ios' =
  new URLSearchParams(globalThis.location?.search).get('os') === 'ios' ? 'ios' : 'android';

export const osVersion = os === 'ios' ? '18.0' : '35';

({ os, osVersion }) satisfies typeof phone;
