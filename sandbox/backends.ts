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
import { removeInvalidAnalyticsEvents } from './services/firebase.ts';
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
  /** If true, the service processes the request before the fault delays or replaces the response. */
  isDone?: boolean;
  times?: number;
  /** With 3, the fault applies to every third request that matches `service`, `path` and `containing`. */
  every?: number;
  /** Number of requests that have matched `service`, `path` and `containing` so far. */
  matchCount?: number;
};
type Content = { service: string; path: string; body: unknown };
/** The settings of a native WebView. In browsers, the sandbox inserts the script and logs the headers. */
type FramedPage = {
  url: string;
  headers?: Record<string, string>;
  userAgent: string;
  script: string;
};
/** An activity for a member's feed. Feeds that follow this feed receive the activity, too. */
type SentActivity = FeedId & { activity: Activity };
type ConfigValues = Record<'appConfig' | 'adConfig', Record<string, unknown> | undefined> & {
  bucketId?: string;
};

/** Creates the initial state, which a reset restores. */
const createInitialState = (startedAt: Date, publish: PublishActivity) => ({
  sandbox: {
    startedAt,
    config: {},
    feeds: createActivityFeeds(publish),
  } satisfies Sandbox as Sandbox,
  routes: new Map<string, Route[]>(),
  requests: [] as object[],
  faults: [] as Fault[],
  /** Faults with `isHeld` hold their responses until this promise resolves. */
  release: Promise.withResolvers<void>(),
  contents: [] as Content[],
  framedPage: undefined as FramedPage | undefined,
  /** The cookies of web pages, by host and name. */
  cookies: {} as unknown,
});

/** Parsers for the bodies of analytics requests, by service. They make the bodies in `/_sandbox/requests` readable. */
const requestBodyParsers: Partial<Record<string, (body: unknown) => unknown>> = {
  PIWIK: parseHits,
  FIREBASE: removeInvalidAnalyticsEvents,
};

/** Mocks all backend services. Tests and developers control them with `handleControlRequest`. */
export function createBackends(publish: PublishActivity = () => {}) {
  const startedAt = new Date();
  let state = createInitialState(startedAt, publish);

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
    const loggedBody = requestBodyParsers[service]?.(body) ?? body;
    state.requests.push({
      service,
      method,
      path,
      query,
      headers,
      body: loggedBody,
      at: Date.now(),
    });

    const faults = state.faults.filter(
      (one) =>
        (one.service ?? service) === service &&
        path.startsWith(trimSlashes(one.path)) &&
        (!one.containing || JSON.stringify([query, loggedBody]).includes(one.containing)) &&
        shouldApplyFault(one),
    );
    // Faults with a limited count take precedence. Among the others, the newest one applies.
    const fault = faults.find(({ times }) => times) ?? faults.at(-1);
    if (fault?.times && --fault.times === 0) state.faults.splice(state.faults.indexOf(fault), 1);
    const processed = fault?.isDone ? await serve(service, request) : undefined;
    if (fault?.isHeld) await state.release.promise;
    if (fault?.status || fault?.body !== undefined) {
      return respond(fault.status ?? 200, fault.body);
    }
    return processed ?? serve(service, request);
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
      const response = await route.handle({ ...request, params });
      if (response === undefined) return respond(204);
      return convertToRequestedLanguage(
        headers.language ?? query.language,
        response instanceof SandboxResponse ? response : respond(200, response),
      );
    }
    return respondWithError(404, `${service} has no ${method} ${path}`);
  }

  /** Logs a page that the app's iframe requests, and returns the script to insert into the page. */
  function handleFrameRequest(url: URL, headers: Record<string, string>): string {
    const { framedPage } = state;
    const requested = new URL(url.pathname + url.search, `http://${headers.host}`);
    const sentHeaders = {
      ...headers,
      'user-agent': `${headers['user-agent']} ${framedPage?.userAgent.trim()}`,
      ...(framedPage?.url === requested.href && framedPage.headers),
    };
    const query = Object.fromEntries(url.searchParams);
    state.requests.push({
      service: 'WEB',
      method: 'GET',
      path: url.pathname.slice(1),
      query,
      headers: Object.fromEntries(
        Object.entries(sentHeaders).map(([name, value]) => [name.toLowerCase(), value]),
      ),
      body: null,
      at: Date.now(),
    });
    // The headers apply to one request only.
    if (framedPage) state.framedPage = { ...framedPage, headers: undefined };
    return framedPage?.script ?? '';
  }

  /** Handles requests to `/_sandbox/…`, which control the sandbox. */
  function handleControlRequest(method: string, call: string, body: unknown): SandboxResponse {
    if (method === 'GET' && call === 'requests') return respond(200, state.requests);
    if (method === 'GET' && call === 'cookies') return respond(200, state.cookies);
    if (method !== 'POST') return respondWithError(404, `no ${method} request ${call}`);
    if (call === 'reset') state = createInitialState(startedAt, publish);
    else if (call === 'release') release();
    else if (typeof body !== 'object' || body === null)
      return respondWithError(400, 'the body has to be a JSON object');
    // The types of these bodies are not checked.
    else if (call === 'faults') state.faults.push({ ...(body as Fault) });
    else if (call === 'content') state.contents.push(body as Content);
    else if (call === 'page') state.framedPage = body as FramedPage;
    else if (call === 'cookies') state.cookies = body;
    else if (call === 'activity') addActivity(body as SentActivity);
    else if (call === 'config') updateConfig(state.sandbox.config, body as ConfigValues);
    else return respondWithError(404, `no POST request ${call}`);
    return respond(200, {});
  }

  /** Sends all held responses. Later requests are no longer held. */
  function release() {
    state.release.resolve();
    state.release = Promise.withResolvers();
    state.faults = state.faults.filter(({ isHeld }) => !isHeld);
  }

  const addActivity = ({ activity, ...to }: SentActivity) => state.sandbox.feeds.add(to, activity);

  /** Adds an entry to `/_sandbox/requests`. `handleRequest` adds the requests that it handles itself. */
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

  return { handleRequest, handleControlRequest, handleFrameRequest, logRequest };
}

/**
 * Changes the remote config. Keys may omit the prefix "appConfig_" or "adConfig_". The value null removes a key.
 */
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

async function convertToRequestedLanguage(
  language: string | undefined,
  response: SandboxResponse,
): Promise<SandboxResponse> {
  if (language !== 'zh-Hant-TW' || response.body === undefined) return response;
  const convert = await loadTraditionalConverter();
  const isText = typeof response.body === 'string';
  const body = convert(isText ? String(response.body) : JSON.stringify(response.body));
  return respond(response.status, isText ? body : JSON.parse(body), response.headers);
}
