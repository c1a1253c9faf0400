import { call, type Steps, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { type BuildKey, buildConfig } from './buildConfig';
import { handlePostData } from './handlePostData';
import { type ApiResponse, type Fields, type HttpRequest, send } from './http';
import {
  type ApiFunction,
  callApiWhenNetworkAvailable,
  callApiWithRenewToken,
  callApiWithRetry,
} from './wrappers';

/**
 * A client is a table of operations:
 *
 *   export const TrackApi = defineClient({ baseUrl: 'TRACK_BASE_URL' }, {
 *     postOpen: (uid: string) => post('track', { json: { uid } }),
 *     getTag: (id: string) => get(path`tags/${id}`, { read: readTag }),
 *   });
 *   const trackApi = TrackApi.create();
 *   const response = yield* trackApi.getTag('7');
 */
export function defineClient<Operations extends Record<string, Operation>>(
  options: ClientOptions,
  operations: Operations,
): { create: (baseUrl?: string) => Client<Operations> } {
  const wrapped = <Args extends unknown[], Data>(api: ApiFunction<Args, Data>) => {
    const { retries = true, waitsForNetwork = true, signOutWhen } = options;
    let wrapped = api;
    if (waitsForNetwork) wrapped = callApiWhenNetworkAvailable()(wrapped);
    if (signOutWhen) wrapped = callApiWithRenewToken(signOutWhen)(wrapped);
    if (retries) wrapped = callApiWithRetry()(wrapped);
    return wrapped;
  };
  return {
    create: (baseUrl = buildConfig[options.baseUrl]) =>
      Object.fromEntries(
        Object.entries(operations).map(([name, operation]) => [
          name,
          wrapped(function* (...args: never[]) {
            return yield* perform(baseUrl, options, operation(...args));
          }),
        ]),
        // Each operation keeps its own arguments and answer.
      ) as Client<Operations>,
  };
}

type ClientOptions = {
  baseUrl: BuildKey;
  /** Put before the parameters or the form fields of every operation. */
  common?: (own?: Fields) => Fields;
  /** Headers of every request, made anew for every attempt. */
  headers?: (state: StoreState) => Record<string, string>;
  /** Failed calls are repeated (six in all). */
  retries?: boolean;
  waitsForNetwork?: boolean;
  /** Tells from an answer that the server refused the reader's token. */
  signOutWhen?: (response: ApiResponse) => boolean;
};

/** What depends on the state is read from it at every attempt. */
type FromState<Value> = Value | ((state: StoreState) => Value);

export type Request<Data = unknown> = {
  method: HttpRequest['method'];
  path: string;
  params?: FromState<Fields>;
  json?: FromState<unknown>;
  form?: FromState<Fields>;
  headers?: FromState<Record<string, string>>;
  /** Checks and converts the body. What cannot be read makes the call a failed one. */
  read?: (body: unknown) => Data;
};

type Operation = (...args: never[]) => Request;

export type Client<Operations> = {
  [Name in keyof Operations]: Operations[Name] extends (...args: infer Args) => Request<infer Data>
    ? ApiFunction<Args, Data>
    : never;
};

type Rest<Data> = Omit<Request<Data>, 'method' | 'path'>;

export const get = <Data = unknown>(path: string, rest: Rest<Data> = {}): Request<Data> => ({
  method: 'GET',
  path,
  ...rest,
});

export const post = <Data = unknown>(path: string, rest: Rest<Data> = {}): Request<Data> => ({
  method: 'POST',
  path,
  ...rest,
});

/** Each inserted value is one segment of the path, whatever it holds. */
export const path = (texts: TemplateStringsArray, ...values: (string | number)[]): string =>
  texts.reduce((built, text, at) => built + encodeURIComponent(String(values[at - 1])) + text);

function* perform<Data>(
  baseUrl: string,
  { common = (own = {}) => own, headers }: ClientOptions,
  request: Request<Data>,
): Steps<ApiResponse<Data>> {
  const state = yield* select((whole) => whole);
  const { method, params, form, json, read = (body) => body as Data } = request;
  const response = yield* call(send, {
    method,
    url: `${baseUrl.replace(/\/$/, '')}/${request.path}`,
    headers: {
      'Cache-Control': 'no-cache',
      ...headers?.(state),
      ...resolve(request.headers, state),
    },
    params: method === 'GET' ? common(resolve(params, state)) : resolve(params, state),
    form: form && handlePostData(common(resolve(form, state))),
    json: resolve(json, state),
  });
  if (!response.ok) return response;
  try {
    return { ...response, data: read(response.data) };
  } catch {
    return { ...response, ok: false, problem: 'UNREADABLE_ANSWER' };
  }
}

function resolve<Value>(value: FromState<Value> | undefined, state: StoreState): Value | undefined {
  return typeof value === 'function' ? (value as (state: StoreState) => Value)(state) : value;
}
