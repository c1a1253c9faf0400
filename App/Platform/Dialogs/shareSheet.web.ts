import { isPlayed } from '../BrowserOnly/isSandboxHost.web';
import { buildSettings } from '../buildSettings';
import type * as phone from './shareSheet';

type Host = (shared: phone.ShareSheetContent) => Promise<phone.ShareResult>;

let tellFirst = (_sheet: Host) => {};
/** A start goes without it for some seconds: who shares sooner gets it when it is there. */
let host = new Promise<Host>((resolve) => {
  tellFirst = resolve;
});

/** The sheet that the browser build shows in place of the system's. */
export function setShareHost(sheet: Host) {
  tellFirst(sheet);
  host = Promise.resolve(sheet);
}

export const openShareSheet: typeof phone.openShareSheet = async ({ title, message, url }) =>
  (await host)({ title, message: playable(message), url: url && playable(url) });

/** A link names a host of the publisher alone. The sandbox plays all of them at its own port, and unencrypted. */
const playable = (text: string) =>
  text.replaceAll(/https:\/\/([\w.-]+)(?![\w.:-])/g, (link, hostname: string) => {
    const { protocol, port } = new URL(buildSettings.SANDBOX_URL ?? location.origin);
    return isPlayed({ hostname }) ? `${protocol}//${hostname}${port && `:${port}`}` : link;
  });

({ openShareSheet }) satisfies typeof phone;
