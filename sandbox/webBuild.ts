/*
 * Returns a request handler that maps a URL path to a file in the build folder and picks its type,
 * cache rule and encoding. A path must resolve inside the folder and lead to a regular file,
 * otherwise the reply is a 404. Text-like files are compressed if the client accepts it, and the
 * results stay in memory for later requests.
 */
import { readFile, stat } from 'node:fs/promises';
import { extname, join, resolve, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { respond, type SandboxResponse } from './service.ts';

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

const encoders = {
  // Quality 5 compresses fast enough to start the app without a noticeable delay.
  br: (data: Buffer) =>
    promisify(brotliCompress)(data, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (data: Buffer) => promisify(gzip)(data),
};

const isHashed = /[.-][0-9a-f]{16,}(@\dx)?\./;

/** Serves the web build. Paths without a file extension are routes of the app and return `index.html`. */
export function createWebBuildServer(folder: string) {
  const root = resolve(folder);
  // Holds promises, so requests that arrive while a file is being compressed wait for the same
  // work.
  const compressedFiles = new Map<string, Promise<Buffer>>();

  return async (path: string, accepts = ''): Promise<SandboxResponse> => {
    const wanted = resolve(join(root, path));
    // The separator matters: without it, a sibling folder such as build-old would pass as part of
    // build.
    const isInside = wanted === root || wanted.startsWith(root + sep);
    const file = extname(wanted) ? wanted : join(root, 'index.html');
    // A path outside the root never reaches the file system, and a failed stat counts as not
    // found.
    const found = isInside ? await stat(file).catch(() => undefined) : undefined;
    if (!found?.isFile()) {
      return respond(404, extname(wanted) ? 'no such file' : `no web build in ${folder}`);
    }
    const type = types[extname(file)] ?? 'application/octet-stream';
    const headers: Record<string, string> = {
      'Content-Type': type,
      'Cache-Control': isHashed.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
    };
    // The order of this list sets the preference: brotli wins when the client accepts both.
    const encoding = (['br', 'gzip'] as const).find((one) => accepts.includes(one));
    // Images, video and woff2 fonts are compressed formats already, so they are sent as they are.
    if (!encoding || !/text|json|svg|wasm|ttf/.test(type)) {
      return respond(200, await readFile(file), headers);
    }
    // The modification time is part of the key, so a rebuilt file is compressed again instead of
    // being served from the old entry.
    const key = `${encoding} ${found.mtimeMs} ${file}`;
    const body = compressedFiles.get(key) ?? readFile(file).then(encoders[encoding]);
    compressedFiles.set(key, body);
    return respond(200, await body, {
      ...headers,
      'Content-Encoding': encoding,
      Vary: 'Accept-Encoding',
    });
  };
}
