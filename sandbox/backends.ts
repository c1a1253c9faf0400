import { type Activity, type Address, openActivityFeeds, type Tell } from './activityFeeds.ts';
import { traditional } from './traditionalChinese.ts';
import { match, Reply, type Request, type Route, refuse, reply, type Sandbox } from './service.ts';
import { keptEvents } from './services/firebase.ts';
import { services } from './services/index.ts';
import { readHits } from './services/piwik.ts';

export type Fault = {
  service?: string;
  path?: string;
  status?: number;
  /** Holds the response until `release` is called. */
  isHeld?: boolean;
  body?: unknown;
  /** Applies only to requests whose query or body contains this text. */
  containing?: string;
  /** It meets only the answer: what was asked for is done. */
  isDone?: boolean;
  times?: number;
  /** 3: it meets every third of the requests that it is for. */
  every?: number;
  /** How many it was for. */
  asked?: number;
};
type Content = { service: string; path: string; body: unknown };
/** What a phone's web view would do by itself for the next page, and for all pages after it. */
type Framed = { url: string; headers?: Record<string, string>; userAgent: string; script: string };
/** An activity for a member's feed, or for "broadcast" and all who follow it. */
type Sent = Address & { activity: Activity };
type Config = Record<'appConfig' | 'adConfig', Record<string, unknown> | undefined> & {
  bucketId?: string;
};

/** What changes while the sandbox runs, and is gone after a reset. */
const fresh = (startedAt: Date, tell: Tell) => ({
  sandbox: { startedAt, config: {}, feeds: openActivityFeeds(tell) } satisfies Sandbox as Sandbox,
  routes: new Map<string, Route[]>(),
  requests: [] as object[],
  faults: [] as Fault[],
  /** Resolves when the held responses may be sent. */
  release: Promise.withResolvers<void>(),
  contents: [] as Content[],
  framed: undefined as Framed | undefined,
  /** What web hosts have stored with the reader, by host and name. */
  cookies: {} as unknown,
});

/** What those who count readers make of what they are sent. */
const reports: Partial<Record<string, (body: unknown) => unknown>> = {
  PIWIK: readHits,
  FIREBASE: keptEvents,
};

/** Plays all services, and lets tests and people steer them. */
export function openBackends(tell: Tell = () => {}) {
  const startedAt = new Date();
  let state = fresh(startedAt, tell);

  const routesOf = (service: string) => {
    const routes = state.routes.get(service) ?? services[service]?.(state.sandbox);
    if (routes) state.routes.set(service, routes);
    return routes;
  };

  async function ask(service: string, request: Omit<Request, 'params'>): Promise<Reply> {
    const { method, path, query, headers, body } = request;
    const shown = reports[service]?.(body) ?? body;
    state.requests.push({ service, method, path, query, headers, body: shown, at: Date.now() });

    const faults = state.faults.filter(
      (one) =>
        (one.service ?? service) === service &&
        path.startsWith(trim(one.path)) &&
        (!one.containing || JSON.stringify([query, shown]).includes(one.containing)) &&
        isDue(one),
    );
    // Those for some requests take their turns; of those for all, the newest holds.
    const fault = faults.find(({ times }) => times) ?? faults.at(-1);
    if (fault?.times && --fault.times === 0) state.faults.splice(state.faults.indexOf(fault), 1);
    const done = fault?.isDone ? await serve(service, request) : undefined;
    if (fault?.isHeld) await state.release.promise;
    if (fault?.status || fault?.body !== undefined) {
      return reply(fault.status ?? 200, fault.body);
    }
    return done ?? serve(service, request);
  }

  async function serve(service: string, request: Omit<Request, 'params'>): Promise<Reply> {
    const { method, path, query, headers } = request;
    const content = state.contents.findLast(
      (one) => one.service === service && trim(one.path) === trim(path),
    );
    if (content) return reply(200, content.body);

    const routes = routesOf(service);
    if (!routes) return refuse(404, `no service ${service}`);
    for (const route of routes) {
      const params = match(route, method, path);
      if (!params) continue;
      const answer = await route.answer({ ...request, params });
      if (answer === undefined) return reply(204);
      return inScript(
        headers.language ?? query.language,
        answer instanceof Reply ? answer : reply(200, answer),
      );
    }
    return refuse(404, `${service} has no ${method} ${path}`);
  }

  /** A frame of the app asks for a page. The answer is the script that belongs into it. */
  function visit(url: URL, headers: Record<string, string>): string {
    const { framed } = state;
    const asked = new URL(url.pathname + url.search, `http://${headers.host}`);
    const sent = {
      ...headers,
      'user-agent': `${headers['user-agent']} ${framed?.userAgent.trim()}`,
      ...(framed?.url === asked.href && framed.headers),
    };
    const query = Object.fromEntries(url.searchParams);
    state.requests.push({
      service: 'WEB',
      method: 'GET',
      path: url.pathname.slice(1),
      query,
      headers: Object.fromEntries(
        Object.entries(sent).map(([name, value]) => [name.toLowerCase(), value]),
      ),
      body: null,
      at: Date.now(),
    });
    // Headers belong to one request.
    if (framed) state.framed = { ...framed, headers: undefined };
    return framed?.script ?? '';
  }

  /** The addresses below `/_sandbox/`. */
  function steer(method: string, call: string, body: unknown): Reply {
    if (method === 'GET' && call === 'requests') return reply(200, state.requests);
    if (method === 'GET' && call === 'cookies') return reply(200, state.cookies);
    if (method !== 'POST') return refuse(404, `nothing to ${method} at ${call}`);
    if (call === 'reset') state = fresh(startedAt, tell);
    else if (call === 'release') release();
    else if (typeof body !== 'object' || body === null)
      return refuse(400, 'a JSON object is needed');
    // Whoever steers is trusted to keep to the forms above.
    else if (call === 'faults') state.faults.push({ ...(body as Fault) });
    else if (call === 'content') state.contents.push(body as Content);
    else if (call === 'page') state.framed = body as Framed;
    else if (call === 'cookies') state.cookies = body;
    else if (call === 'activity') send(body as Sent);
    else if (call === 'config') configure(state.sandbox.config, body as Config);
    else return refuse(404, `no call ${call}`);
    return reply(200, {});
  }

  /** Sends all held responses. Later requests are no longer held. */
  function release() {
    state.release.resolve();
    state.release = Promise.withResolvers();
    state.faults = state.faults.filter(({ isHeld }) => !isHeld);
  }

  const send = ({ activity, ...to }: Sent) => state.sandbox.feeds.add(to, activity);

  /** For what reaches a service by another way than `ask`. */
  const note = (service: string, method: string, path: string) =>
    state.requests.push({
      service,
      method,
      path,
      query: {},
      headers: {},
      body: null,
      at: Date.now(),
    });

  return { ask, steer, visit, note };
}

/** Keys may come with or without their "appConfig_" or "adConfig_"; null takes one away. */
function configure(config: Sandbox['config'], { appConfig, adConfig, bucketId }: Config) {
  if (bucketId !== undefined) config.bucketId = bucketId;
  for (const [group, values] of Object.entries({ appConfig, adConfig })) {
    for (const [key, value] of Object.entries(values ?? {})) {
      const name = key.startsWith(`${group}_`) ? key : `${group}_${key}`;
      const isText = typeof value === 'string' || value === null;
      config[name] = isText ? value : JSON.stringify(value);
    }
  }
}

function isDue(fault: Fault): boolean {
  fault.asked = (fault.asked ?? 0) + 1;
  return fault.asked % (fault.every ?? 1) === 0;
}

const trim = (path = '') => path.replace(/^\/|\/$/g, '');

async function inScript(language: string | undefined, answer: Reply): Promise<Reply> {
  if (language !== 'zh-Hant-TW' || answer.body === undefined) return answer;
  const convert = await traditional();
  const isText = typeof answer.body === 'string';
  const body = convert(isText ? String(answer.body) : JSON.stringify(answer.body));
  return reply(answer.status, isText ? body : JSON.parse(body), answer.headers);
}
