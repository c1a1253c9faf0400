import { reportNetworkResponse } from '@/Platform/Network/autoRetry';

export type Fields = Readonly<Record<string, unknown>>;

export type HttpRequest = {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  url: string;
  headers: Readonly<Record<string, string>>;
  params?: Fields;
  /** Sent as JSON. */
  json?: unknown;
  /** Sent as a multipart form. */
  form?: FormData;
  /** Sent as a URL-encoded form, in this order. */
  urlEncoded?: Fields;
  /** The client's name for it, under which the log speaks of its answer. */
  operation?: string;
};

type Answer = {
  headers: Readonly<Record<string, string>>;
  config: HttpRequest;
  /** The app had sent the same before: it may have been done by then. */
  isRetry?: boolean;
};

/** What every backend call ends in; it never throws. `data` of a failure is whatever the server said. */
export type ApiResponse<Data = unknown> = Answer &
  (
    | { ok: true; problem: null; status: number; data: Data }
    | { ok: false; problem: Problem; status: number | null; data: unknown }
  );

export type Problem =
  /** The server has no such thing. */
  | typeof NOT_FOUND
  | 'CLIENT_ERROR'
  | 'SERVER_ERROR'
  | 'TIMEOUT_ERROR'
  | 'NETWORK_ERROR'
  /** The answer came, but is not what was asked for. */
  | 'INVALID_RESPONSE'
  /** It was a reader's who has left, or would have gone out as nobody's. */
  | 'NOT_SENT';

export const notSent = (config: HttpRequest): ApiResponse => ({
  ok: false,
  problem: 'NOT_SENT',
  status: null,
  data: null,
  headers: {},
  config,
});

export const NOT_FOUND = 'NOT_FOUND';

/** It broke off with the network, and comes back with it. */
export const isConnectionError = (problem?: string | null) =>
  problem === 'NETWORK_ERROR' || problem === 'TIMEOUT_ERROR';

/** What gateways say for a server that gave them no answer. */
const GATEWAY_ANSWERS: readonly number[] = [408, 502, 504, 520, 521, 522, 523, 524];

/**
 * Nobody can tell what has become of it: the answer got lost, or a gateway spoke for a server that was slow.
 * What may have arrived is never said to have failed, and not sent again by itself.
 */
export const isOutcomeUnknown = ({ status }: ApiResponse): boolean =>
  status === null || GATEWAY_ANSWERS.includes(status);

/** The `retries` of a call that must not do a thing twice. */
export const isOutcomeKnown = (response: ApiResponse): boolean => !isOutcomeUnknown(response);

/** The server was slow, not out of reach: it may have done what it was asked. */
export const isTimeout = ({ status, problem }: ApiResponse): boolean =>
  problem === 'TIMEOUT_ERROR' || status === 504;

/** No sign-in, no pause and no second try would change the server's mind. */
export const isPermanentError = ({ status }: ApiResponse): boolean =>
  status !== null && status >= 400 && status < 500 && ![401, 403, 408, 429].includes(status);

const TIMEOUT = 10_000;

export async function send(config: HttpRequest): Promise<ApiResponse> {
  const { method, url, params } = config;
  const aborting = new AbortController();
  const timer = setTimeout(() => aborting.abort(), TIMEOUT);
  const begun = Date.now();
  try {
    const response = await fetch(withParams(url, params), {
      method,
      ...contentOf(config),
      signal: aborting.signal,
    });
    reportNetworkResponse();
    const { status, ok } = response;
    const answer = { headers: Object.fromEntries(response.headers), config };
    const data = parsed(await response.text());
    if (ok) return { ...answer, ok, problem: null, status, data };
    return { ...answer, ok, problem: problemOf(status), status, data };
  } catch {
    // The timer of a phone that slept meanwhile has not run.
    const isLate = aborting.signal.aborted || Date.now() - begun >= TIMEOUT;
    const problem = isLate ? 'TIMEOUT_ERROR' : 'NETWORK_ERROR';
    return { ok: false, problem, status: null, data: null, headers: {}, config };
  } finally {
    clearTimeout(timer);
  }
}

function problemOf(status: number): Problem {
  if (status === 404) return NOT_FOUND;
  return status < 500 ? 'CLIENT_ERROR' : 'SERVER_ERROR';
}

function contentOf({ headers, json, form, urlEncoded }: HttpRequest) {
  const typed = (type: string, body: string) => ({
    headers: { 'Content-Type': type, ...headers },
    body,
  });
  if (json !== undefined) return typed('application/json', JSON.stringify(json));
  if (urlEncoded) return typed('application/x-www-form-urlencoded', encodeFields(urlEncoded));
  return { headers, body: form };
}

/** An address may carry parameters of its own. */
const withParams = (url: string, params?: Fields) =>
  url.includes('?') ? url + queryString(params).replace('?', '&') : url + queryString(params);

export function queryString(params: Fields = {}): string {
  const pairs = encodeFields(params);
  return pairs && `?${pairs}`;
}

/** Missing values are left out; an empty text is sent. */
const encodeFields = (fields: Fields) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text || null;
  }
}
