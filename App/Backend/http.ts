import { retryFailedRequests } from '@/Platform/Network/autoRetry';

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
  /** The name of the API function that sends the request, for example `getHotTags`. Used in log messages. */
  operation?: string;
};

type ResponseDetails = {
  headers: Readonly<Record<string, string>>;
  config: HttpRequest;
  /** True if the app has sent the same request before. The server may have processed the earlier request. */
  isRetry?: boolean;
};

/** The result of every API call; calls never throw. In a failed response, `data` is the unparsed body. */
export type ApiResponse<Data = unknown> = ResponseDetails &
  (
    | { ok: true; problem: null; status: number; data: Data }
    | { ok: false; problem: Problem; status: number | null; data: unknown }
  );

export type Problem =
  /** Status 404. */
  | typeof NOT_FOUND
  | 'CLIENT_ERROR'
  | 'SERVER_ERROR'
  | 'TIMEOUT_ERROR'
  | 'NETWORK_ERROR'
  /** The status is successful, but the body can't be parsed. */
  | 'INVALID_RESPONSE'
  /** The request was not sent, because the user has signed out or a required token is missing. */
  | 'NOT_SENT';

export const createNotSentResponse = (config: HttpRequest): ApiResponse => ({
  ok: false,
  problem: 'NOT_SENT',
  status: null,
  data: null,
  headers: {},
  config,
});

export const NOT_FOUND = 'NOT_FOUND';

/** Whether the request failed without a response. Use it with `retryOnReconnect`. */
export const isConnectionError = (problem?: string | null) =>
  problem === 'NETWORK_ERROR' || problem === 'TIMEOUT_ERROR';

/** Statuses that gateways send if they got no response from the server. */
const GATEWAY_ERRORS: readonly number[] = [408, 502, 504, 520, 521, 522, 523, 524];

/** Whether there was no response, so the server may have processed the request. Then don't report a failure. */
export const isRequestOutcomeUnknown = ({ status }: ApiResponse): boolean =>
  status === null || GATEWAY_ERRORS.includes(status);

/** Whether the server didn't respond in time. It may have processed the request, so a retry could send data twice. */
export const isTimeout = ({ status, problem }: ApiResponse): boolean =>
  problem === 'TIMEOUT_ERROR' || status === 504;

const TIMEOUT_MS = 10_000;

export async function send(config: HttpRequest): Promise<ApiResponse> {
  const { method, url, params } = config;
  const abortController = new AbortController();
  const timer = setTimeout(() => abortController.abort(), TIMEOUT_MS);
  const startedAt = Date.now();
  try {
    const response = await fetch(appendQueryParams(url, params), {
      method,
      ...getHeadersAndBody(config),
      signal: abortController.signal,
    });
    retryFailedRequests();
    const { status, ok } = response;
    const details = { headers: Object.fromEntries(response.headers), config };
    const data = parseResponseBody(await response.text());
    if (ok) return { ...details, ok, problem: null, status, data };
    return { ...details, ok, problem: getProblemForStatus(status), status, data };
  } catch {
    // Timers don't run while the device sleeps, so check the clock too.
    const hasTimedOut = abortController.signal.aborted || Date.now() - startedAt >= TIMEOUT_MS;
    const problem = hasTimedOut ? 'TIMEOUT_ERROR' : 'NETWORK_ERROR';
    return { ok: false, problem, status: null, data: null, headers: {}, config };
  } finally {
    clearTimeout(timer);
  }
}

function getProblemForStatus(status: number): Problem {
  if (status === 404) return NOT_FOUND;
  return status < 500 ? 'CLIENT_ERROR' : 'SERVER_ERROR';
}

function getHeadersAndBody({ headers, json, form, urlEncoded }: HttpRequest) {
  const withContentType = (type: string, body: string) => ({
    headers: { 'Content-Type': type, ...headers },
    body,
  });
  if (json !== undefined) return withContentType('application/json', JSON.stringify(json));
  if (urlEncoded)
    return withContentType('application/x-www-form-urlencoded', encodeFields(urlEncoded));
  return { headers, body: form };
}

/** Appends parameters to a URL, which may already have a query. */
const appendQueryParams = (url: string, params?: Fields) =>
  url.includes('?')
    ? url + createQueryString(params).replace('?', '&')
    : url + createQueryString(params);

export function createQueryString(params: Fields = {}): string {
  const pairs = encodeFields(params);
  return pairs && `?${pairs}`;
}

/** Encodes fields for a query or a form. Skips undefined and null, but not empty strings. */
const encodeFields = (fields: Fields) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

function parseResponseBody(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text || null;
  }
}
