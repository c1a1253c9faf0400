import type { ActivityFeeds } from './activityFeeds.ts';

/**
 * A backend service is a list of routes, in its own file in `services/`:
 *
 *   export const track: Service = () => [post('track', () => ({}))];
 *
 * - The app receives the returned value as JSON. Without a value, the response is empty (204).
 * - Use `respond` to set a status or headers.
 * - A reset calls the function again, so keep changeable data in local variables.
 * - In all texts, "{sandbox}" and "{website}" become the URLs of the sandbox and the publisher's website.
 * - Write texts in simplified Chinese. Requests with `language: zh-Hant-TW` get traditional Chinese.
 */
export type Service = (sandbox: Sandbox) => Route[];

/** The data that every mocked service receives. A reset creates a new `Sandbox`. */
export type Sandbox = {
  /** When the sandbox started. The times in the sample data are relative to it. */
  startedAt: Date;
  /** Remote config values set by tests, by key. The value null removes a key. */
  config: Record<string, string | null>;
  feeds: ActivityFeeds;
};

/** Creates a value once per sandbox, on first use, so that several services can share it. */
export function oncePerSandbox<Value>(
  create: (sandbox: Sandbox) => Value,
): (sandbox: Sandbox) => Value {
  const values = new WeakMap<Sandbox, Value>();
  return (sandbox) => {
    const value = values.get(sandbox) ?? create(sandbox);
    values.set(sandbox, value);
    return value;
  };
}

export type Request<Param extends string = string> = {
  method: string;
  /** The part of the URL's path after the service's name, without a leading slash. */
  path: string;
  params: Record<Param, string>;
  query: Record<string, string>;
  headers: Record<string, string>;
  /** Parsed JSON or form fields, otherwise the text. Null if the request has no body. */
  body: unknown;
};

export type Route = {
  method: string;
  path: string;
  // Declared as a method, so that TypeScript allows routes with different parameters in one array.
  handle(request: Request): unknown;
};

export class SandboxResponse {
  readonly status: number;
  readonly body: unknown;
  readonly headers: Record<string, string>;
  constructor(status: number, body: unknown, headers: Record<string, string>) {
    this.status = status;
    this.body = body;
    this.headers = headers;
  }
}

export const respond = (status: number, body?: unknown, headers: Record<string, string> = {}) =>
  new SandboxResponse(status, body, headers);

export const respondWithError = (status: number, message: string) =>
  respond(status, { errors: [{ message }] });

type Params<Path extends string> = Path extends `${infer Head}/${infer Tail}`
  ? Params<Head> | Params<Tail>
  : Path extends `:${infer Name}`
    ? Name
    : never;

const route =
  (method: string) =>
  <Path extends string>(
    path: Path,
    handle: (request: Request<Params<Path>>) => unknown,
  ): Route => ({ method, path, handle });

/** Define a route. In its path, ":name" is a parameter, and "*" at the end matches the rest. */
export const get = route('GET');
export const post = route('POST');

/** Returns the path parameters, or undefined if the route does not match. */
export function matchRoute(
  route: Route,
  method: string,
  path: string,
): Request['params'] | undefined {
  if (route.method !== method) return;
  const wanted = splitPath(route.path);
  const given = splitPath(path);
  const hasWildcard = wanted.at(-1) === '*';
  if (hasWildcard ? given.length < wanted.length - 1 : given.length !== wanted.length) return;
  const params: Request['params'] = {};
  for (const [at, segment] of wanted.entries()) {
    const value = given[at] ?? '';
    if (segment.startsWith(':')) params[segment.slice(1)] = value;
    else if (segment !== '*' && segment !== value) return;
  }
  return params;
}

const splitPath = (path: string) =>
  path
    .split('/')
    .filter(Boolean)
    .map((segment) => {
      try {
        return decodeURIComponent(segment);
      } catch {
        return segment;
      }
    });
