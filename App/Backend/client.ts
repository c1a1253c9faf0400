import { call, type SagaGenerator, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { accountSlot, type SignIn, type SignInScope } from './accountSlot';
import { repeated, whenOnline, withToken } from './attempts';
import { type BuildConfigKey, buildConfig } from './buildConfig';
import { handlePostData } from './handlePostData';
import { type ApiResponse, type Fields, type HttpRequest, notSent, send } from './http';
import { logParseErrors } from './parseErrors';
import type { Parser } from './parsers';

/**
 * A client is a table of operations:
 *
 *   export const TrackApi = defineClient({ baseUrl: 'TRACK_BASE_URL' }, {
 *     postOpen: (uid: string) => post('track', { json: { uid } }),
 *     getTag: (id: string) => get(path`tags/${id}`, { read: readTag }),
 *   });
 *   const trackApi = TrackApi.create();
 *   const response = yield* trackApi.getTag('7');
 *
 * A client that several features share leaves the body unread, and each reads what is its own:
 *
 *   const response = parseResponse(yield* vxNewsfeed.getHotTags(), readHotTags);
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
          (...args: never[]) => perform(baseUrl, options, name, operation(...args)),
        ]),
        // Each operation keeps its own arguments and answer.
      ) as Client<Operations>,
  };
}

type ClientOptions = {
  baseUrl: BuildConfigKey;
  /** Put before the parameters or the form fields of every operation. */
  common?: (own?: Fields) => Fields;
  /** Headers of every request, made anew for every attempt. */
  headers?: (state: StoreState) => Record<string, string>;
  /** Failed calls are repeated (six in all), or only those that this picks. An operation may have its own rule. */
  retry?: boolean | ((failed: ApiResponse) => boolean);
  waitsForNetwork?: boolean;
  token?: TokenOptions;
};

/** What requests carry of the reader. None goes out any more once he has left whose it was. */
export type TokenOptions = {
  /** The sign-in that it comes from. */
  signIn: SignIn;
  getToken: (state: StoreState) => string | null | undefined;
  /** For one that runs out by itself: taken before each request, as soon as the device is online. */
  ensureValid?: () => SagaGenerator;
  /** When the server refuses it while it is held, that sign-in ends, or what `ends` names. */
  isRejected?: (response: ApiResponse) => boolean;
  /** One that is refused may only have run out: this brings the next, or takes it away where there is none. */
  refresh?: () => SagaGenerator;
  /** Without it a call is not sent: what a member does would be nobody's. */
  isRequired?: boolean;
  endedSignIn?: SignInScope;
  /** What the reader is then told, where the service has words of its own. */
  rejectionMessage?: (state: StoreState) => string;
};

/** What depends on the state is read from it at every attempt. */
type FromState<Value> = Value | ((state: StoreState) => Value);

export type Request<Data = unknown> = {
  method: HttpRequest['method'];
  path: string;
  params?: FromState<Fields>;
  json?: FromState<Fields>;
  form?: FromState<Fields>;
  urlEncoded?: FromState<Fields>;
  headers?: FromState<Record<string, string>>;
  /** In place of the client's. */
  common?: ClientOptions['common'];
  retry?: ClientOptions['retry'];
  token?: TokenOptions;
  parse?: Parser<Data>;
};

type Operation = (...args: never[]) => Request;

type Client<Operations> = {
  [Name in keyof Operations]: Operations[Name] extends (...args: infer Args) => Request<infer Data>
    ? (...args: Args) => SagaGenerator<ApiResponse<Data>>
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
  texts.reduce((built, text, at) => built + segment(String(values[at - 1])) + text);

// A segment of dots alone would climb the path, also when its dots are encoded once.
const segment = (value: string) =>
  /^\.\.?$/.test(value) ? value.replaceAll('.', '%252E') : encodeURIComponent(value);

/** Checks and converts the body of an answer. One that cannot be read makes the call a failed one. */
export function parseResponse<Data>(response: ApiResponse, read: Parser<Data>): ApiResponse<Data> {
  if (!response.ok) return response;
  const { operation = 'an answer' } = response.config;
  try {
    return { ...response, data: logParseErrors(operation, () => read(response.data)) };
  } catch {
    return { ...response, ok: false, problem: 'INVALID_RESPONSE' };
  }
}

function* perform<Data>(
  baseUrl: string,
  options: ClientOptions,
  name: string,
  request: Request<Data>,
): SagaGenerator<ApiResponse<Data>> {
  const { waitsForNetwork = true } = options;
  const token = request.token ?? options.token;
  const retries = request.retry ?? options.retry ?? true;
  const holder = (state: StoreState) =>
    token && accountSlot.get().getSignInOwner(token.signIn, state);
  const asker = yield* select(holder);
  const isHis = (state: StoreState) =>
    holder(state) === asker && !(token?.isRequired && !token.getToken(state));
  // What a guest began goes on, whoever has signed in since.
  const maySend = (state: StoreState) => !asker || isHis(state);
  const bare = () => sendOnce(baseUrl, options, name, request, maySend);
  // Beside the request itself: while a call waits for the network, the token may become another.
  const known = token ? () => withToken(token, bare) : bare;
  const attempt = waitsForNetwork ? () => whenOnline(known) : known;
  const isWanted = typeof retries === 'function' ? retries : () => retries;
  // Read last: asking again would not make an answer readable, and a post would be done twice.
  return parseResponse(
    yield* repeated(baseUrl, attempt, isWanted),
    request.parse ?? ((body) => body as Data),
  );
}

function* sendOnce(
  baseUrl: string,
  client: ClientOptions,
  operation: string,
  request: Request,
  maySend: (state: StoreState) => boolean,
): SagaGenerator<ApiResponse> {
  const { method, path, params, form, headers, common = client.common ?? ownOnly } = request;
  const state = yield* select((whole) => whole);
  const config = {
    operation,
    method,
    // An operation without a path goes to the address itself.
    url: path ? `${baseUrl.replace(/\/$/, '')}/${path}` : baseUrl,
    headers: {
      'Cache-Control': 'no-cache',
      ...client.headers?.(state),
      ...resolve(headers, state),
    },
    params: method === 'GET' ? common(resolve(params, state)) : resolve(params, state),
    form: form && handlePostData(common(resolve(form, state))),
    urlEncoded: resolve(request.urlEncoded, state),
    json: resolve(request.json, state),
  };
  return maySend(state) ? yield* call(send, config) : notSent(config);
}

const ownOnly = (own: Fields = {}) => own;

function resolve<Value>(value: FromState<Value> | undefined, state: StoreState): Value | undefined {
  return typeof value === 'function' ? (value as (state: StoreState) => Value)(state) : value;
}
