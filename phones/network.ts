/*
 * Connects the native side of `fetch` to the sandbox's backends. A request waits on or fails by
 * the `connection` flags, then `ask` translates the URL, headers and body for a backend and
 * converts its reply into what `NativeResponse` exposes. The flags and backends are module state,
 * so all requests share them. `pageAt` serves web pages from its own cache instead.
 */
import { createBackends } from '../sandbox/backends.ts';
import { encodeBody, parseBody } from '../sandbox/httpBody.ts';
import { respondWithError } from '../sandbox/service.ts';
import { createWebsite } from '../sandbox/website/index.ts';

export const backends = createBackends();
const website = createWebsite();
export const connection = { isOnline: true, isSlow: false };

type Headers = [name: string, value: string][];
type Answer = { status: number; headers: Headers; data?: Buffer };

/** An answer as the system hands it to `fetch`. */
class NativeResponse extends globalThis.expo.SharedObject {
  /**
   * Placeholder values, which `start` replaces as a whole once the backend has replied.
   */
  answer: Answer = { status: 0, headers: [] };
  get status() {
    return this.answer.status;
  }
  get _rawHeaders() {
    return this.answer.headers;
  }
  async text() {
    return String(this.answer.data ?? '');
  }
}

type Init = { method?: string; headers?: Headers };

/** A request of the app. The sandbox's backends answer it without a network. */
class NativeRequest {
  readonly response: NativeResponse;
  constructor(response: NativeResponse) {
    this.response = response;
  }
  async start(address: string, init: Init, sent: Uint8Array | null) {
    // Both flags are read only when a request starts, so changing them doesn't affect one that is
    // already with the backend. Being offline takes precedence over being slow.
    if (!connection.isOnline) throw new Error('there is no network');
    if (connection.isSlow) await new Promise(() => {});
    this.response.answer = await ask(new URL(address), init, Buffer.from(sent ?? []));
  }
  cancel() {}
}

async function ask(url: URL, { method = 'GET', headers = [] }: Init, sent: Buffer<ArrayBuffer>) {
  // For `/api/ADS/banner?size=2`, the service is `ADS` and the path `banner`. The query isn't part
  // of `pathname` and is passed separately.
  const [, service, path = ''] = /^\/api\/([^/]+)\/?(.*)$/.exec(url.pathname) ?? [];
  // The checks below look up lower-case names, so `User-Agent` has to become `user-agent` first.
  const asked = Object.fromEntries(headers.map(([name, value]) => [name.toLowerCase(), value]));
  if (service === 'ADS' && !asked['user-agent']?.startsWith('Mozilla/')) {
    console.warn('an ad server counts no reader: the request comes without the name of a browser');
  }
  const reply = service
    ? await backends.handleRequest(service, {
        method,
        path,
        query: Object.fromEntries(url.searchParams),
        headers: asked,
        body: await parseBody(sent, asked['content-type']),
      })
    : respondWithError(404, `nobody answers at ${url}`);
  const [written, data] = encodeBody(reply.body, url.host);
  // Later entries win, so a header set by the backend overrides the one that `encodeBody` returns
  // under the same name.
  const all = Object.entries({ ...written, ...reply.headers });
  return {
    status: reply.status,
    headers: all.map(([name, value]): [string, string] => [name, String(value)]),
    data,
  };
}

export const network = { NativeRequest, NativeResponse };

const pages = new Map<string, string>();

/** A web page of the sandbox, as soon as it has come. */
export function pageAt(address: string): string {
  if (!pages.has(address)) {
    pages.set(address, '');
    // Nothing waits for the page here, as callers need a string at once. They have to call again
    // to get the HTML after it has arrived.
    void website(new URL(address), '').then(({ body }) => pages.set(address, String(body)));
  }
  return pages.get(address) ?? '';
}
