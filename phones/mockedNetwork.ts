/*
 * Answers the app's requests from the sandbox, within the test process. `start` checks the
 * `connection` flags, passes the request to `sendToSandbox`, and stores the reply in the response
 * object that it was constructed with. The response's getters read from that reply. Web pages take
 * a separate path through `getWebsitePage`, which caches them by URL.
 */
import { createBackends } from '../sandbox/backends.ts';
import { parseBody, serializeBodyWithSandboxUrls } from '../sandbox/httpBody.ts';
import { respondWithError } from '../sandbox/service.ts';
import { createWebsite } from '../sandbox/website/index.ts';

export const backends = createBackends();
const website = createWebsite();
export const connection = { isOnline: true, isSlow: false };

type Headers = [name: string, value: string][];
type NativeReply = { status: number; headers: Headers; data?: Buffer };

/** Mocks the native response of Expo's `fetch`. */
class NativeResponse extends globalThis.expo.SharedObject {
  /**
   * Status 0 and no headers until `start` has finished.
   */
  reply: NativeReply = { status: 0, headers: [] };
  get status() {
    return this.reply.status;
  }
  get _rawHeaders() {
    return this.reply.headers;
  }
  async text() {
    return String(this.reply.data ?? '');
  }
}

type Init = { method?: string; headers?: Headers };

/** Mocks the native request of Expo's `fetch`. The sandbox's backends respond, without a network. */
class NativeRequest {
  readonly response: NativeResponse;
  constructor(response: NativeResponse) {
    this.response = response;
  }
  async start(url: string, init: Init, body: Uint8Array | null) {
    if (!connection.isOnline) throw new Error('no network');
    // This promise never settles, so the request hangs for good, even if `isSlow` is reset later.
    if (connection.isSlow) await new Promise(() => {});
    this.response.reply = await sendToSandbox(new URL(url), init, Buffer.from(body ?? []));
  }
  cancel() {}
}

async function sendToSandbox(
  url: URL,
  { method = 'GET', headers = [] }: Init,
  body: Buffer<ArrayBuffer>,
) {
  // `/api/ADS/list/1` gives the service `ADS` and the path `list/1`, and `/api/ADS` gives an empty
  // path. Other URLs leave `service` undefined and get the 404 below.
  const [, service, path = ''] = /^\/api\/([^/]+)\/?(.*)$/.exec(url.pathname) ?? [];
  // Lower-case names let the lookups below work however the app spells them. If a name occurs
  // twice, the last value wins.
  const requestHeaders = Object.fromEntries(
    headers.map(([name, value]) => [name.toLowerCase(), value]),
  );
  if (service === 'ADS' && !requestHeaders['user-agent']?.startsWith('Mozilla/')) {
    console.warn('ad servers ignore requests without the user agent of a browser');
  }
  const reply = service
    ? await backends.handleRequest(service, {
        method,
        path,
        query: Object.fromEntries(url.searchParams),
        headers: requestHeaders,
        body: await parseBody(body, requestHeaders['content-type']),
      })
    : respondWithError(404, `no mocked server for ${url}`);
  const [responseHeaders, data] = serializeBodyWithSandboxUrls(reply.body, url.host);
  // The backend's own headers come last, so they replace those derived from the body if the names
  // are spelled alike.
  const allHeaders = Object.entries({ ...responseHeaders, ...reply.headers });
  return {
    status: reply.status,
    headers: allHeaders.map(([name, value]): [string, string] => [name, String(value)]),
    data,
  };
}

export const network = { NativeRequest, NativeResponse };

const pages = new Map<string, string>();

/** Returns the HTML of one of the sandbox's web pages, or an empty string while the page is loading. */
export function getWebsitePage(url: string): string {
  if (!pages.has(url)) {
    // The empty entry marks the page as requested, so calls during loading don't request it again.
    // A later call returns the HTML.
    pages.set(url, '');
    void website(new URL(url), '').then(({ body }) => pages.set(url, String(body)));
  }
  return pages.get(url) ?? '';
}
