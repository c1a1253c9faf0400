import { call, type SagaGenerator, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { accountSlot, type SignIn, type SignInScope } from './accountSlot';
import { type BuildConfigKey, buildConfig } from './buildConfig';
import { handlePostData } from './handlePostData';
import {
  type ApiResponse,
  createNotSentResponse,
  type Fields,
  type HttpRequest,
  isRequestOutcomeUnknown,
  send,
} from './http';
import { logParseErrors } from './parseErrors';
import type { Parser } from './parsers';
import { sendWithRetries, sendWithToken, waitForNetworkAndSend } from './requestWrappers';

/**
 * Defines an API client with a table of operations:
 *
 *   export const TrackApi = defineClient({ baseUrl: 'TRACK_BASE_URL' }, {
 *     postOpen: (uid: string) => post('track', { json: { uid } }),
 *     getTag: (id: string) => get(path`tags/${id}`, { parse: parseTag }),
 *   });
 *   const trackApi = TrackApi.create();
 *   const response = yield* trackApi.getTag('7');
 *
 * If several features share a client, its operations have no parser, and each feature parses the response:
 *
 *   const response = parseResponse(yield* vxNewsfeed.getHotTags(), parseHotTags);
 */
export function defineClient<Operations extends Record<string, Operation>>(
  options: ClientOptions,
  operations: Operations,
): { create: (baseUrl?: string) => Client<Operations> } {
  return {
    create: (baseUrl = buildConfig[options.baseUrl]) =>
      Object.fromEntries(
        Object.entries(operations).map(([name, operation]) => [
          name,
          (...args: never[]) => performCall(baseUrl, options, name, operation(...args)),
        ]),
        // The cast restores the argument and response types of the operations, which `fromEntries` loses.
      ) as Client<Operations>,
  };
}

type ClientOptions = {
  baseUrl: BuildConfigKey;
  /** Adds the common parameters to the query of a GET request and to the form fields. */
  common?: (own?: Fields) => Fields;
  /** Returns the request headers. Called again for each retry. */
  headers?: (state: StoreState) => Record<string, string>;
  /**
   * Whether to retry a failed request, up to five times. Default: true for GET requests. Others are not retried after
   * a missing response, because the server may have processed them.
   */
  retry?: boolean | ((failed: ApiResponse) => boolean);
  waitsForNetwork?: boolean;
  token?: TokenOptions;
};

/** How requests are authenticated. Pending requests are not sent after the user has signed out. */
export type TokenOptions = {
  /** Whether the token comes from the single sign-on or from the member sign-in. */
  signIn: SignIn;
  getToken: (state: StoreState) => string | null | undefined;
  /** Renews a token that has expired. Called before each request, once the device is online. */
  ensureValid?: () => SagaGenerator;
  /** Whether the server rejected the token. A rejection signs the user out, unless there is a newer token. */
  isRejected?: (response: ApiResponse) => boolean;
  /** Renews or removes a rejected token. The request is then sent once more. */
  refresh?: () => SagaGenerator;
  /** If true, requests without a token are not sent. */
  isRequired?: boolean;
  /** The session that ends if the server rejects the token: SSO, member or both. Default: `signIn`. */
  endedSignIn?: SignInScope;
  /** Returns the error message to show if the app signs the user out because the server has rejected the token. */
  rejectionMessage?: (state: StoreState) => string;
};

/** A part of a request, or a function that returns it. The function is called again for each retry. */
type FromState<Value> = Value | ((state: StoreState) => Value);

export type ApiRequest<Data = unknown> = {
  method: HttpRequest['method'];
  path: string;
  params?: FromState<Fields>;
  json?: FromState<Fields>;
  form?: FromState<Fields>;
  urlEncoded?: FromState<Fields>;
  headers?: FromState<Record<string, string>>;
  /** `common`, `retry` and `token` override the client's options. */
  common?: ClientOptions['common'];
  retry?: ClientOptions['retry'];
  token?: TokenOptions;
  parse?: Parser<Data>;
};

type Operation = (...args: never[]) => ApiRequest;

type Client<Operations> = {
  [Name in keyof Operations]: Operations[Name] extends (
    ...args: infer Args
  ) => ApiRequest<infer Data>
    ? (...args: Args) => SagaGenerator<ApiResponse<Data>>
    : never;
};

type RequestOptions<Data> = Omit<ApiRequest<Data>, 'method' | 'path'>;

export const get = <Data = unknown>(
  path: string,
  options: RequestOptions<Data> = {},
): ApiRequest<Data> => ({ method: 'GET', path, ...options });

export const post = <Data = unknown>(
  path: string,
  options: RequestOptions<Data> = {},
): ApiRequest<Data> => ({ method: 'POST', path, ...options });

/** Template tag for URL paths: path`tags/${id}`. Encodes each inserted value as one path segment. */
export const path = (texts: TemplateStringsArray, ...values: (string | number)[]): string =>
  texts.reduce((built, text, index) => built + encodePathSegment(String(values[index - 1])) + text);

// Encodes the dots of "." and ".." twice, because URL parsers resolve "%2E%2E" like "..".
const encodePathSegment = (value: string) =>
  /^\.\.?$/.test(value) ? value.replaceAll('.', '%252E') : encodeURIComponent(value);

/** Parses the response body. If the body is invalid, returns a failed response. */
export function parseResponse<Data>(response: ApiResponse, parse: Parser<Data>): ApiResponse<Data> {
  if (!response.ok) return response;
  const { operation = 'a response' } = response.config;
  try {
    return { ...response, data: logParseErrors(operation, () => parse(response.data)) };
  } catch {
    return { ...response, ok: false, problem: 'INVALID_RESPONSE' };
  }
}

function* performCall<Data>(
  baseUrl: string,
  options: ClientOptions,
  name: string,
  request: ApiRequest<Data>,
): SagaGenerator<ApiResponse<Data>> {
  const { waitsForNetwork = true } = options;
  const token = request.token ?? options.token;
  const retry =
    request.retry ??
    options.retry ??
    ((failed) => request.method === 'GET' || !isRequestOutcomeUnknown(failed));
  const getOwner = (state: StoreState) =>
    token && accountSlot.get().getAccountIdOrToken(token.signIn, state);
  const owner = yield* select(getOwner);
  const isOwnerSignedIn = (state: StoreState) =>
    getOwner(state) === owner && !(token?.isRequired && !token.getToken(state));
  // Don't send a request after the user who started it has signed out. A guest's request can always be sent.
  const canSend = (state: StoreState) => !owner || isOwnerSignedIn(state);
  const sendRequest = () => sendWithoutRetries(baseUrl, options, name, request, canSend);
  // Wait for the network before getting the token, because the token may change while the device is offline.
  const sendWithAuth = token ? () => sendWithToken(token, sendRequest) : sendRequest;
  const attempt = waitsForNetwork ? () => waitForNetworkAndSend(sendWithAuth) : sendWithAuth;
  const shouldRetry = typeof retry === 'function' ? retry : () => retry;
  // Parse after the retries, so an invalid body doesn't cause a retry. A retry could repeat a POST.
  return parseResponse(
    yield* sendWithRetries(baseUrl, attempt, shouldRetry),
    request.parse ?? ((body) => body as Data),
  );
}

function* sendWithoutRetries(
  baseUrl: string,
  client: ClientOptions,
  operation: string,
  request: ApiRequest,
  canSend: (state: StoreState) => boolean,
): SagaGenerator<ApiResponse> {
  const { method, path, common = client.common ?? returnParamsUnchanged } = request;
  const state = yield* select((whole) => whole);
  const params = resolveFromState(request.params, state);
  const config = {
    operation,
    method,
    // An operation without a path uses the base URL itself.
    url: path ? `${baseUrl.replace(/\/$/, '')}/${path}` : baseUrl,
    headers: {
      'Cache-Control': 'no-cache',
      ...client.headers?.(state),
      ...resolveFromState(request.headers, state),
    },
    params: method === 'GET' ? common(params) : params,
    form: request.form && handlePostData(common(resolveFromState(request.form, state))),
    urlEncoded: resolveFromState(request.urlEncoded, state),
    json: resolveFromState(request.json, state),
  };
  return canSend(state) ? yield* call(send, config) : createNotSentResponse(config);
}

const returnParamsUnchanged = (params: Fields = {}) => params;

function resolveFromState<Value>(
  value: FromState<Value> | undefined,
  state: StoreState,
): Value | undefined {
  return typeof value === 'function' ? (value as (state: StoreState) => Value)(state) : value;
}
