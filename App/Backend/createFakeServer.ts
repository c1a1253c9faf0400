import type { Action } from '@/Store/action';
import { createAppStore } from '@/Store/createAppStore';
import type { SagaGenerator } from '@/Store/effects';
import type { ApiResponse } from './http';
import { NetworkState } from './NetworkStateRedux';

type ReceivedRequest = {
  /** The name of the requested API: "VX_NEWSFEED_API". */
  service: string;
  method: string;
  /** Relative to the base URL of the API: "articles/7". */
  path: string;
  query: Record<string, string>;
  /** The header names are in lower case. */
  headers: Record<string, string>;
  /** The parsed JSON or form. */
  body: unknown;
};

type FakeResponse = { status?: number; body?: unknown; headers?: Record<string, string> };

/**
 * Mocks all servers in a test and records the requests:
 *
 *   const server = createFakeServer(({ path }) => (path === 'tags/hot/' ? { body: tags } : { status: 404 }));
 *   …
 *   expect(server.requests).toMatchObject([{ path: 'tags/hot/', headers: { language: 'zh-Hans' } }]);
 */
export function createFakeServer(
  respond: (request: ReceivedRequest) => FakeResponse | Promise<FakeResponse> = () => ({}),
) {
  const server = { requests: [] as ReceivedRequest[], respond };
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init = {}) => {
    const { pathname, searchParams } = new URL(String(url));
    const [, , service = '', ...path] = pathname.split('/');
    const headers = Object.fromEntries(new Headers(init.headers));
    const request = {
      service,
      method: init.method ?? 'GET',
      path: path.join('/'),
      query: Object.fromEntries(searchParams),
      headers,
      body: parseRequestBody(init.body, headers['content-type']),
    };
    server.requests.push(request);
    const { status = 200, body = {}, ...response } = await server.respond(request);
    // `body: null` creates a response without a body, which some statuses require.
    const content = body === null ? null : JSON.stringify(body);
    return new Response(content, { status, headers: response.headers });
  });
  return server;
}

function parseRequestBody(body: unknown, type: string | undefined): unknown {
  if (body instanceof FormData) return Object.fromEntries(body);
  if (typeof body !== 'string') return null;
  return type === 'application/x-www-form-urlencoded'
    ? Object.fromEntries(new URLSearchParams(body))
    : JSON.parse(body);
}

/** Creates a JWT with these claims and an invalid signature. */
export const createJwt = (claims: object) => `header.${btoa(JSON.stringify(claims))}.signature`;
/** A Unix timestamp in seconds, for the claim `exp`. */
export const oneHourFromNow = Math.floor(Date.now() / 1000) + 3600;

/** Runs an API call as a saga, in a new store. Dispatches the given actions first. */
export function runApiCall<Data>(
  call: () => SagaGenerator<ApiResponse<Data>>,
  ...before: Action[]
) {
  const actions: string[] = [];
  let resolveResponse = (_: ApiResponse<Data>) => {};
  const response = new Promise<ApiResponse<Data>>((resolve) => {
    resolveResponse = resolve;
  });
  const { dispatch } = createAppStore({
    slices: [NetworkState],
    sagas: [
      {
        type: 'START',
        *run() {
          resolveResponse(yield* call());
        },
      },
    ],
    middlewares: [
      () => (next) => (action) => {
        actions.push((action as { type: string }).type);
        return next(action);
      },
    ],
  });
  for (const action of [...before, { type: 'START' }]) dispatch(action);
  return { actions, response, dispatch };
}
