import { isSandboxHost } from '../BrowserOnly/isSandboxHost.web';
import { buildSettings } from '../buildSettings';
import type * as phone from './shareSheet';

type ShareSheetHost = (content: phone.ShareSheetContent) => Promise<phone.ShareResult>;

let resolveHost = (_sheet: ShareSheetHost) => {};
/** The share sheet loads some seconds after launch. Earlier calls wait for it. */
let host = new Promise<ShareSheetHost>((resolve) => {
  resolveHost = resolve;
});

/** Sets the share sheet of the browser build. */
export function setShareHost(sheet: ShareSheetHost) {
  resolveHost(sheet);
  host = Promise.resolve(sheet);
}

export const openShareSheet: typeof phone.openShareSheet = async ({ title, message, url }) =>
  (await host)({ title, message: toSandboxLinks(message), url: url && toSandboxLinks(url) });

/**
 * Changes the publisher's https links to links to the sandbox, which serves the same hosts via http at its own port.
 */
const toSandboxLinks = (text: string) =>
  text.replaceAll(/https:\/\/([\w.-]+)(?![\w.:-])/g, (link, hostname: string) => {
    const { protocol, port } = new URL(buildSettings.SANDBOX_URL ?? location.origin);
    return isSandboxHost({ hostname }) ? `${protocol}//${hostname}${port && `:${port}`}` : link;
  });

({ openShareSheet }) satisfies typeof phone;
