/*
 * Answers the sandbox's HTTP requests on one port. The listener maps the host name to localhost,
 * `getResponse` selects a handler by path and then by host, and the result is serialized for the
 * host name that the client used. The realtime feeds share this server. They are created before
 * the backends, which publish through them, and attached once the request listener exists.
 */
import { createServer, type IncomingMessage } from 'node:http';
import { createBackends } from './backends.ts';
import { parseBody, serializeBodyWithSandboxUrls } from './httpBody.ts';
import { getMediaFile } from './media.ts';
import { createRealtimeFeeds } from './realtimeFeeds.ts';
import { respondWithError, type SandboxResponse } from './service.ts';
import { createWebBuildServer } from './webBuild.ts';
import { createWebsite } from './website/index.ts';

/**
 * Starts the sandbox: mocked backends below `/api/`, the web build, and the publisher's website on
 * "*.localhost".
 */
export async function startSandbox({ port, webRoot }: { port: number; webRoot: string }) {
  const realtimeFeeds = createRealtimeFeeds();
  const { handleRequest, handleControlRequest, handleFrameRequest, logRequest } = createBackends(
    realtimeFeeds.publish,
  );
  realtimeFeeds.onSubscriptionChange((method, feed) => logRequest('STREAM', method, feed));
  const webBuild = createWebBuildServer(webRoot);
  const website = createWebsite();

  async function getResponse(request: IncomingMessage, url: URL): Promise<SandboxResponse> {
    // Routes are declared for GET. Node leaves out the body when it answers a HEAD request.
    const method = request.method === 'HEAD' ? 'GET' : (request.method ?? 'GET');
    const headers = Object.fromEntries(
      Object.entries(request.headers).map(([name, value]) => [name, String(value)]),
    );
    const path = url.pathname.slice(1);
    // "api/ADS/123" gives the area "api" and the rest "ADS/123". These areas come before the check
    // of the host name, so they also work on subdomains.
    const [, area, rest = ''] = /^(api|_sandbox|media)\/(.*)$/.exec(path) ?? [];
    if (area === 'media') {
      return getMediaFile(
        safeDecodeURIComponent(rest),
        url.searchParams.get('v') ?? undefined,
        headers,
      );
    }
    if (area === '_sandbox') return handleControlRequest(method, rest, await readBody(request));
    if (area === 'api') {
      const [service = ''] = rest.split('/');
      return handleRequest(service, {
        method,
        path: rest.slice(service.length + 1),
        query: Object.fromEntries(url.searchParams),
        headers,
        body: await readBody(request),
      });
    }
    if (url.hostname.endsWith('.localhost')) {
      const script = isIframeRequest(headers) ? handleFrameRequest(url, headers) : '';
      return website(url, script, headers['accept-language']);
    }
    return webBuild(safeDecodeURIComponent(path), headers['accept-encoding']);
  }

  const server = createServer(async (request, response) => {
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Expose-Headers', '*');
    if (request.method === 'OPTIONS') {
      // The requested header names are repeated because "*" does not include `Authorization` in
      // browsers.
      response.writeHead(204, {
        'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
        'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '*',
        'Access-Control-Max-Age': '600',
      });
      response.end();
      return;
    }
    const url = URL.parse(request.url ?? '/', `http://${request.headers.host ?? 'localhost'}`);
    // Other devices request "www.vornix.192.168.1.5.nip.io". Convert the name to "www.vornix.localhost".
    const [localhost = 'localhost'] = /(\d+\.){4}[a-z.]+$/.exec(url?.hostname ?? '') ?? [];
    if (url) url.hostname = url.hostname.replace(localhost, 'localhost');
    // `URL.parse` returns null for an invalid URL instead of throwing. A failing handler becomes a
    // 500 response, otherwise the client would wait without an answer.
    const result = url
      ? await getResponse(request, url).catch((error: unknown) => {
          console.error(error);
          return respondWithError(500, String(error));
        })
      : respondWithError(400, 'invalid URL');
    const [headers, body] = serializeBodyWithSandboxUrls(result.body, url?.host ?? '', localhost);
    // The result's own headers come last, so a route can replace the content type, as the XML ads
    // do.
    response.writeHead(result.status, { ...headers, ...result.headers });
    response.end(body);
  });

  realtimeFeeds.attach(server);

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, resolve);
  });
  // If `port` is 0, only the address has the port that the system chose.
  const address = server.address();
  const at = typeof address === 'object' && address ? address.port : port;
  return {
    url: `http://localhost:${at}`,
    close: () =>
      new Promise<void>((resolve) => {
        // Closes the WebSockets first, because `closeAllConnections` does not include upgraded
        // connections. It ends the remaining ones, for whose end the callback of `server.close`
        // waits.
        realtimeFeeds.close();
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

/** Browsers omit `sec-fetch-dest` on insecure hosts. There, an iframe is on a subdomain of its referrer, the app. */
const isIframeRequest = ({
  host,
  referer = '',
  'sec-fetch-dest': destination,
}: Record<string, string>) =>
  destination ? destination === 'iframe' : host?.endsWith(`.${URL.parse(referer)?.host}`);

const readBody = async (request: IncomingMessage) =>
  parseBody(Buffer.concat(await Array.fromAsync(request)), request.headers['content-type']);

const safeDecodeURIComponent = (path: string) => {
  try {
    return decodeURIComponent(path);
  } catch {
    // A malformed path such as "100%" is used as it is, so it leads to a normal lookup instead of
    // a 500 response.
    return path;
  }
};
