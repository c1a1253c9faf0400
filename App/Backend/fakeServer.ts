import type { Action } from '@/Store/action';
import { createAppStore } from '@/Store/createAppStore';
import type { SagaGenerator } from '@/Store/effects';
import type { ApiResponse } from './http';
import { NetworkState } from './NetworkStateRedux';

type Received = {
  /** As addresses name it: "VX_NEWSFEED_API". */
  service: string;
  method: string;
  /** Below the service: "articles/7". */
  path: string;
  query: Record<string, string>;
  /** Their names in small letters. */
  headers: Record<string, string>;
  /** JSON and forms as their value. */
  body: unknown;
};

type Answer = { status?: number; body?: unknown; headers?: Record<string, string> };

/**
 * Plays all servers in a test and keeps what they were asked:
 *
 *   const server = fakeServer(({ path }) => (path === 'tags/hot/' ? { body: tags } : { status: 404 }));
 *   …
 *   expect(server.requests).toMatchObject([{ path: 'tags/hot/', headers: { language: 'zh-Hans' } }]);
 */
export function fakeServer(answer: (request: Received) => Answer | Promise<Answer> = () => ({})) {
  const server = { requests: [] as Received[], respond: answer };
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
      body: bodyOf(init.body, headers['content-type']),
    };
    server.requests.push(request);
    const { status = 200, body = {}, ...answer } = await server.respond(request);
    // Some statuses allow none.
    const content = body === null ? null : JSON.stringify(body);
    return new Response(content, { status, headers: answer.headers });
  });
  return server;
}

function bodyOf(body: unknown, type: string | undefined): unknown {
  if (body instanceof FormData) return Object.fromEntries(body);
  if (typeof body !== 'string') return null;
  return type === 'application/x-www-form-urlencoded'
    ? Object.fromEntries(new URLSearchParams(body))
    : JSON.parse(body);
}

/** A token as the services give them. */
export const createJwt = (claims: object) => `header.${btoa(JSON.stringify(claims))}.signature`;
export const oneHourFromNow = Math.floor(Date.now() / 1000) + 3600;

/** Makes a call as a worker does, in a store of its own that has seen the given actions. */
export function runApiCall<Data>(
  call: () => SagaGenerator<ApiResponse<Data>>,
  ...before: Action[]
) {
  const actions: string[] = [];
  let answered = (_: ApiResponse<Data>) => {};
  const answer = new Promise<ApiResponse<Data>>((resolve) => {
    answered = resolve;
  });
  const { dispatch } = createAppStore({
    slices: [NetworkState],
    sagas: [
      {
        type: 'START',
        *run() {
          answered(yield* call());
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
  return { actions, answer, dispatch };
}
