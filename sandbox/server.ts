import { createServer, type IncomingMessage } from 'node:http';
import { openBackends } from './backends.ts';
import { openListening } from './realtimeFeeds.ts';
import { media } from './media.ts';
import { type Reply, refuse } from './service.ts';
import { openWebBuild } from './webBuild.ts';
import { openWebsite } from './website/index.ts';
import { read, write } from './httpBody.ts';

/** Plays every backend, serves the web build and shows the publisher's pages under "*.localhost". */
export async function startSandbox({ port, webRoot }: { port: number; webRoot: string }) {
  const listening = openListening();
  const { ask, steer, visit, note } = openBackends(listening.tell);
  listening.note((method, feed) => note('STREAM', method, feed));
  const webBuild = openWebBuild(webRoot);
  const website = openWebsite();

  async function answer(request: IncomingMessage, url: URL): Promise<Reply> {
    const method = request.method === 'HEAD' ? 'GET' : (request.method ?? 'GET');
    const headers = Object.fromEntries(
      Object.entries(request.headers).map(([name, value]) => [name, String(value)]),
    );
    const path = url.pathname.slice(1);
    const [, area, rest = ''] = /^(api|_sandbox|media)\/(.*)$/.exec(path) ?? [];
    if (area === 'media') {
      return media(decode(rest), url.searchParams.get('v') ?? undefined, headers);
    }
    if (area === '_sandbox') return steer(method, rest, await bodyOf(request));
    if (area === 'api') {
      const [service = ''] = rest.split('/');
      return ask(service, {
        method,
        path: rest.slice(service.length + 1),
        query: Object.fromEntries(url.searchParams),
        headers,
        body: await bodyOf(request),
      });
    }
    if (url.hostname.endsWith('.localhost')) {
      const script = isFramed(headers) ? visit(url, headers) : '';
      return website(url, script, headers['accept-language']);
    }
    return webBuild(decode(path), headers['accept-encoding']);
  }

  const server = createServer(async (request, response) => {
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Expose-Headers', '*');
    if (request.method === 'OPTIONS') {
      response.writeHead(204, {
        'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
        'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '*',
        'Access-Control-Max-Age': '600',
      });
      response.end();
      return;
    }
    const url = URL.parse(request.url ?? '/', `http://${request.headers.host ?? 'localhost'}`);
    // Another device finds this one by a name with its number in it, such as "192.168.1.5.nip.io".
    const [localhost = 'localhost'] = /(\d+\.){4}[a-z.]+$/.exec(url?.hostname ?? '') ?? [];
    if (url) url.hostname = url.hostname.replace(localhost, 'localhost');
    const result = url
      ? await answer(request, url).catch((error: unknown) => {
          console.error(error);
          return refuse(500, String(error));
        })
      : refuse(400, 'unreadable address');
    const [headers, body] = write(result.body, url?.host ?? '', localhost);
    response.writeHead(result.status, { ...headers, ...result.headers });
    response.end(body);
  });

  listening.attach(server);

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, resolve);
  });
  const address = server.address();
  const at = typeof address === 'object' && address ? address.port : port;
  return {
    url: `http://localhost:${at}`,
    close: () =>
      new Promise<void>((resolve) => {
        listening.close();
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

/** Browsers tell "localhost" alone what a page is for. Elsewhere a frame's page lies below the address of the app. */
const isFramed = ({ host, referer = '', 'sec-fetch-dest': place }: Record<string, string>) =>
  place ? place === 'iframe' : host?.endsWith(`.${URL.parse(referer)?.host}`);

const bodyOf = async (request: IncomingMessage) =>
  read(Buffer.concat(await Array.fromAsync(request)), request.headers['content-type']);

const decode = (path: string) => {
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
};
