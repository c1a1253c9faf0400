import type { ActivityFeeds } from './activityFeeds.ts';

/**
 * A backend is a table of routes, in a file of its own below `services/`:
 *
 *   export const track: Service = () => [post('track', () => ({}))];
 *
 * An answer is what the app gets as JSON; `reply` gives a status or headers to it, and no value is an
 * empty answer (204). The function runs again at each reset, so what is posted lives in variables
 * inside it. In all texts "{sandbox}" stands for the address of the sandbox as the asker sees it and
 * "{website}" for that of the publisher's web site. Texts are written in the simplified script; who
 * asks with the header `language: zh-Hant-TW` gets them in the traditional one.
 */
export type Service = (sandbox: Sandbox) => Route[];

/** What the services have in common. */
export type Sandbox = {
  startedAt: Date;
  /** Remote configuration that was set through the steering addresses, by key; null removes a key. */
  config: Record<string, string | null>;
  feeds: ActivityFeeds;
};

/** What several services know: opened once for each sandbox, by whichever of them asks first. */
export function oncePerSandbox<Value>(
  open: (sandbox: Sandbox) => Value,
): (sandbox: Sandbox) => Value {
  const opened = new WeakMap<Sandbox, Value>();
  return (sandbox) => {
    const thing = opened.get(sandbox) ?? open(sandbox);
    opened.set(sandbox, thing);
    return thing;
  };
}

export type Request<Param extends string = string> = {
  method: string;
  /** Below the service, without a slash in front. */
  path: string;
  params: Record<Param, string>;
  query: Record<string, string>;
  headers: Record<string, string>;
  /** JSON and forms as their value, anything else as text; null when there is none. */
  body: unknown;
};

export type Route = {
  method: string;
  path: string;
  // Written as a method, so that a table may hold routes with different parameters.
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

/** Segments that begin with ":" are parameters; a "*" at the end takes any rest. */
export const get = route('GET');
export const post = route('POST');

/** The parameters, when the route is for this request. */
export function matchRoute(
  route: Route,
  method: string,
  path: string,
): Request['params'] | undefined {
  if (route.method !== method) return;
  const wanted = splitPath(route.path);
  const given = splitPath(path);
  const open = wanted.at(-1) === '*';
  if (open ? given.length < wanted.length - 1 : given.length !== wanted.length) return;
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
