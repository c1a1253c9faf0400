import { buildSettings } from './buildSettings';
import { isPlayed } from './isPlayed.web';
import type * as phone from './share';

type Host = (shared: phone.Shared) => Promise<phone.ShareResult>;

let host: Host = () => Promise.reject(new Error('No share sheet is mounted'));

/** The sheet that the browser build shows in place of the system's. */
export function setShareHost(sheet: Host) {
  host = sheet;
}

export const openShareSheet: typeof phone.openShareSheet = ({ title, message, url }) =>
  host({ title, message: playable(message), url: url && playable(url) });

/** A link names a host of the publisher alone. The sandbox plays all of them at its own port, and unencrypted. */
const playable = (text: string) =>
  text.replaceAll(/https:\/\/([\w.-]+)(?![\w.:-])/g, (link, hostname: string) => {
    const { protocol, port } = new URL(buildSettings.SANDBOX_URL ?? location.origin);
    return isPlayed({ hostname }) ? `${protocol}//${hostname}${port && `:${port}`}` : link;
  });

({ openShareSheet }) satisfies typeof phone;
