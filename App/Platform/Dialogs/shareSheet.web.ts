import { isSandboxHost } from '../BrowserOnly/isSandboxHost.web';
import { buildSettings } from '../buildSettings';
import type * as phone from './shareSheet';

type ShareSheetPresenter = (content: phone.ShareSheetContent) => Promise<phone.ShareResult>;

let resolvePresenter = (_sheet: ShareSheetPresenter) => {};
/** Resolves to the function that opens the share sheet. The sheet's code loads some seconds after launch. */
let presenterPromise = new Promise<ShareSheetPresenter>((resolve) => {
  resolvePresenter = resolve;
});

/** Sets the function that opens the browser build's share sheet. */
export function setShareSheetPresenter(presenter: ShareSheetPresenter) {
  resolvePresenter(presenter);
  presenterPromise = Promise.resolve(presenter);
}

export const openShareSheet: typeof phone.openShareSheet = async ({ title, message, url }) =>
  (await presenterPromise)({
    title,
    message: toSandboxLinks(message),
    url: url && toSandboxLinks(url),
  });

/** Replaces the publisher's https links with http links to the mocked backends, which use another port. */
const toSandboxLinks = (text: string) =>
  text.replaceAll(/https:\/\/([\w.-]+)(?![\w.:-])/g, (link, hostname: string) => {
    const { protocol, port } = new URL(buildSettings.SANDBOX_URL ?? location.origin);
    return isSandboxHost({ hostname }) ? `${protocol}//${hostname}${port && `:${port}`}` : link;
  });

({ openShareSheet }) satisfies typeof phone;
