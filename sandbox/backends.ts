import {
  type Activity,
  createActivityFeeds,
  type FeedId,
  type PublishActivity,
} from './activityFeeds.ts';
import {
  matchRoute,
  type Request,
  type Route,
  respond,
  respondWithError,
  type Sandbox,
  SandboxResponse,
} from './service.ts';
import { getAcceptedEvents } from './services/firebase.ts';
import { services } from './services/index.ts';
import { parseHits } from './services/piwik.ts';
import { loadTraditionalConverter } from './traditionalChinese.ts';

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
  matchCount?: number;
};
type Content = { service: string; path: string; body: unknown };
/** What a phone's web view would do by itself for the next page, and for all pages after it. */
type FramedPage = {
  url: string;
  headers?: Record<string, string>;
  userAgent: string;
  script: string;
};
/** An activity for a member's feed, or for "broadcast" and all who follow it. */
type SentActivity = FeedId & { activity: Activity };
type ConfigValues = Record<'appConfig' | 'adConfig', Record<string, unknown> | undefined> & {
  bucketId?: string;
};

/** What changes while the sandbox runs, and is gone after a reset. */
const createState = (startedAt: Date, tell: PublishActivity) => ({
  sandbox: { startedAt, config: {}, feeds: createActivityFeeds(tell) } satisfies Sandbox as Sandbox,
  routes: new Map<string, Route[]>(),
  requests: [] as object[],
  faults: [] as Fault[],
  /** Resolves when the held responses may be sent. */
  release: Promise.withResolvers<void>(),
  contents: [] as Content[],
  framed: undefined as FramedPage | undefined,
  /** What web hosts have stored with the reader, by host and name. */
  cookies: {} as unknown,
});

/** What those who count readers make of what they are sent. */
const requestBodyParsers: Partial<Record<string, (body: unknown) => unknown>> = {
  PIWIK: parseHits,
  FIREBASE: getAcceptedEvents,
};

/** Plays all services, and lets tests and people steer them. */
export function createBackends(tell: PublishActivity = () => {}) {
  const startedAt = new Date();
  let state = createState(startedAt, tell);

  const getRoutes = (service: string) => {
    const routes = state.routes.get(service) ?? services[service]?.(state.sandbox);
    if (routes) state.routes.set(service, routes);
    return routes;
  };

  async function handleRequest(
    service: string,
    request: Omit<Request, 'params'>,
  ): Promise<SandboxResponse> {
    const { method, path, query, headers, body } = request;
    const shown = requestBodyParsers[service]?.(body) ?? body;
    state.requests.push({ service, method, path, query, headers, body: shown, at: Date.now() });

    const faults = state.faults.filter(
      (one) =>
        (one.service ?? service) === service &&
        path.startsWith(trimSlashes(one.path)) &&
        (!one.containing || JSON.stringify([query, shown]).includes(one.containing)) &&
        shouldApplyFault(one),
    );
    // Those for some requests take their turns; of those for all, the newest holds.
    const fault = faults.find(({ times }) => times) ?? faults.at(-1);
    if (fault?.times && --fault.times === 0) state.faults.splice(state.faults.indexOf(fault), 1);
    const done = fault?.isDone ? await serve(service, request) : undefined;
    if (fault?.isHeld) await state.release.promise;
    if (fault?.status || fault?.body !== undefined) {
      return respond(fault.status ?? 200, fault.body);
    }
    return done ?? serve(service, request);
  }

  async function serve(
    service: string,
    request: Omit<Request, 'params'>,
  ): Promise<SandboxResponse> {
    const { method, path, query, headers } = request;
    const content = state.contents.findLast(
      (one) => one.service === service && trimSlashes(one.path) === trimSlashes(path),
    );
    if (content) return respond(200, content.body);

    const routes = getRoutes(service);
    if (!routes) return respondWithError(404, `no service ${service}`);
    for (const route of routes) {
      const params = matchRoute(route, method, path);
      if (!params) continue;
      const answer = await route.handle({ ...request, params });
      if (answer === undefined) return respond(204);
      return convertToRequestedScript(
        headers.language ?? query.language,
        answer instanceof SandboxResponse ? answer : respond(200, answer),
      );
    }
    return respondWithError(404, `${service} has no ${method} ${path}`);
  }

  /** A frame of the app asks for a page. The answer is the script that belongs into it. */
  function handleFrameRequest(url: URL, headers: Record<string, string>): string {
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
  function steer(method: string, call: string, body: unknown): SandboxResponse {
    if (method === 'GET' && call === 'requests') return respond(200, state.requests);
    if (method === 'GET' && call === 'cookies') return respond(200, state.cookies);
    if (method !== 'POST') return respondWithError(404, `nothing to ${method} at ${call}`);
    if (call === 'reset') state = createState(startedAt, tell);
    else if (call === 'release') release();
    else if (typeof body !== 'object' || body === null)
      return respondWithError(400, 'a JSON object is needed');
    // Whoever steers is trusted to keep to the forms above.
    else if (call === 'faults') state.faults.push({ ...(body as Fault) });
    else if (call === 'content') state.contents.push(body as Content);
    else if (call === 'page') state.framed = body as FramedPage;
    else if (call === 'cookies') state.cookies = body;
    else if (call === 'activity') addActivity(body as SentActivity);
    else if (call === 'config') updateConfig(state.sandbox.config, body as ConfigValues);
    else return respondWithError(404, `no call ${call}`);
    return respond(200, {});
  }

  /** Sends all held responses. Later requests are no longer held. */
  function release() {
    state.release.resolve();
    state.release = Promise.withResolvers();
    state.faults = state.faults.filter(({ isHeld }) => !isHeld);
  }

  const addActivity = ({ activity, ...to }: SentActivity) => state.sandbox.feeds.add(to, activity);

  /** For what reaches a service by another way than `ask`. */
  const logRequest = (service: string, method: string, path: string) =>
    state.requests.push({
      service,
      method,
      path,
      query: {},
      headers: {},
      body: null,
      at: Date.now(),
    });

  return { handleRequest, steer, handleFrameRequest, logRequest };
}

/** Keys may come with or without their "appConfig_" or "adConfig_"; null takes one away. */
function updateConfig(config: Sandbox['config'], { appConfig, adConfig, bucketId }: ConfigValues) {
  if (bucketId !== undefined) config.bucketId = bucketId;
  for (const [group, values] of Object.entries({ appConfig, adConfig })) {
    for (const [key, value] of Object.entries(values ?? {})) {
      const name = key.startsWith(`${group}_`) ? key : `${group}_${key}`;
      const isText = typeof value === 'string' || value === null;
      config[name] = isText ? value : JSON.stringify(value);
    }
  }
}

function shouldApplyFault(fault: Fault): boolean {
  fault.matchCount = (fault.matchCount ?? 0) + 1;
  return fault.matchCount % (fault.every ?? 1) === 0;
}

const trimSlashes = (path = '') => path.replace(/^\/|\/$/g, '');

async function convertToRequestedScript(
  language: string | undefined,
  answer: SandboxResponse,
): Promise<SandboxResponse> {
  if (language !== 'zh-Hant-TW' || answer.body === undefined) return answer;
  const convert = await loadTraditionalConverter();
  const isText = typeof answer.body === 'string';
  const body = convert(isText ? String(answer.body) : JSON.stringify(answer.body));
  return respond(answer.status, isText ? body : JSON.parse(body), answer.headers);
}
