/**
 * An answer as it goes out. Texts learn here under which address the asker sees the sandbox, and what
 * "localhost" is called there.
 */
export function encodeBody(
  body: unknown,
  host: string,
  localhost = 'localhost',
): [Record<string, string | number>, Buffer?] {
  if (body === undefined) return [{}];
  if (Buffer.isBuffer(body)) return [{ 'Content-Length': body.length }, body];
  const isText = typeof body === 'string';
  const [port = ''] = /:\d+$/.exec(host) ?? [];
  const data = Buffer.from(
    (isText ? body : JSON.stringify(body))
      .replaceAll('{sandbox}', `http://${host}`)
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
  /** A function, so that the list of requests leaves it out. */
  bytes: () => Promise<Uint8Array>;
};

/** What was sent: JSON and forms as their value, whatever type they claim to be; anything else as text. */
export async function parseBody(data: Buffer<ArrayBuffer>, type = ''): Promise<unknown> {
  if (!data.length) return null;
  if (type.startsWith('multipart/form-data')) {
    const response = new Response(data, { headers: { 'Content-Type': type } });
    // React Native's types know no way to read a form; this is Node's, and can be walked.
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
