import type * as phone from './share';

type Host = (shared: phone.Shared) => Promise<phone.ShareResult>;

let host: Host = () => Promise.reject(new Error('No share sheet is mounted'));

/** The sheet that the browser build shows in place of the system's. */
export function setShareHost(sheet: Host) {
  host = sheet;
}

export const openShareSheet: typeof phone.openShareSheet = (shared) => host(shared);

({ openShareSheet }) satisfies typeof phone;
