/** Returns headers and body. Replaces "localhost" with the host name under which the client reaches this machine. */
export function serializeBodyWithSandboxUrls(
  body: unknown,
  sandboxHost: string,
  localhost = 'localhost',
): [Record<string, string | number>, Buffer?] {
  if (body === undefined) return [{}];
  if (Buffer.isBuffer(body)) return [{ 'Content-Length': body.length }, body];
  const isText = typeof body === 'string';
  const [port = ''] = /:\d+$/.exec(sandboxHost) ?? [];
  const data = Buffer.from(
    (isText ? body : JSON.stringify(body))
      .replaceAll('{sandbox}', `http://${sandboxHost}`)
      .replaceAll('{website}', `http://www.vornix.localhost${port}`)
      .replaceAll('localhost', localhost),
  );
  const type = isText ? 'text/plain; charset=utf-8' : 'application/json';
  return [{ 'Content-Type': type, 'Content-Length': data.length }, data];
}

export type Upload = {
  name: string;
  type: string;
  size: number;
  /** A function, so that the log of received requests doesn't contain whole files. */
  bytes: () => Promise<Uint8Array>;
};

/** Parses forms, and JSON regardless of the content type. Other bodies are returned as text. */
export async function parseBody(data: Buffer<ArrayBuffer>, type = ''): Promise<unknown> {
  if (!data.length) return null;
  if (type.startsWith('multipart/form-data')) {
    const response = new Response(data, { headers: { 'Content-Type': type } });
    // Node can iterate over `FormData`, but React Native's types don't declare this.
    const form = (await response.formData()) as unknown as Iterable<[string, string | Upload]>;
    return Object.fromEntries(
      [...form].map(([field, value]) => {
        if (typeof value === 'string') return [field, value];
        const { name, type, size } = value;
        return [field, { name, type, size, bytes: () => value.bytes() }];
      }),
    );
  }
  const text = data.toString('utf8');
  try {
    return JSON.parse(text);
  } catch {
    return type.startsWith('application/x-www-form-urlencoded')
      ? Object.fromEntries(new URLSearchParams(text))
      : text;
  }
}
