import { put, type SagaGenerator, select } from '@/Store/effects';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import { InstallationsApi, RemoteConfigApi } from './FirebaseApi';
import type { Problem } from './http';
import { fields, id, number, optional, type Parser, record, text } from './parsers';
import type { RemoteValues } from './RemoteConfigParsers';

/** How the publisher's Firebase project knows this installation of the app. */
type Installation = Parser.Output<typeof readInstallation>;
const readInstallation = fields({ id, refreshToken: id, token: id, tokenExpiresAt: number });

const readStored = fields({
  installation: optional(readInstallation, null),
  values: record(optional(text, '')),
  etag: optional(text, null),
});

const INITIAL_STATE = defineRecord('RemoteConfigRecord', {
  installation: null as Installation | null,
  /** The values in force, and the tag that the server gave them. */
  values: {} as RemoteValues,
  etag: null as string | null,
})();

export const RemoteConfig = defineSlice(
  {
    key: 'remoteConfig',
    initial: INITIAL_STATE,
    stored: {
      secret: true,
      resetIfCorrupt: ['etag'],
      read: (state) => state.merge(readStored(state)),
    },
    resetOn: 'nothing',
  },
  (on, sets) => ({
    remoteConfigInstalled: sets('installation'),
    remoteConfigActivated: on(
      (values: RemoteValues, etag: string | null) => ({ values, etag }),
      (state, { values, etag }) => state.merge({ values, etag }),
    ),
  }),
);

const { remoteConfigInstalled, remoteConfigActivated } = RemoteConfig.Actions;
const installations = InstallationsApi.create();
const remoteConfig = RemoteConfigApi.create();

/** Puts the publisher's current values in force, or says why they cannot be had. */
export function* fetchRemoteConfig(): SagaGenerator<Problem | null> {
  const installation = yield* install();
  if (typeof installation === 'string') return installation;
  const etag = yield* select((state) => state.remoteConfig.etag);
  const response = yield* remoteConfig.fetch(installation.id, installation.token, etag);
  // By the phone's clock it may have seemed good: the next start asks for another one.
  if (response.status === 401 || response.status === 403) {
    yield* keep({ ...installation, tokenExpiresAt: 0 });
  }
  if (response.status === 304) return null;
  if (!response.ok) return response.problem;
  const { state, entries } = response.data;
  if (state === 'NO_CHANGE') return null;
  const values = Object.entries(entries);
  // By its tag, an answer with gaps would stay until the publisher changes something.
  const isWhole = values.length > 0 && values.every(([, value]) => value !== null);
  const texts = Object.fromEntries(values.map(([key, value]) => [key, value ?? '']));
  yield* put(remoteConfigActivated(texts, (isWhole && response.headers.etag) || null));
  return null;
}

/** The installation with a token that is good for the next call. */
function* install(): SagaGenerator<Installation | Problem> {
  const held = yield* select((state) => state.remoteConfig.installation);
  if (held && held.tokenExpiresAt > Date.now() + 60_000) return held;
  if (held) {
    const { id, refreshToken } = held;
    const response = yield* installations.renewToken(id, refreshToken);
    if (response.ok) return yield* keep({ id, refreshToken, ...response.data });
    // Only when the server has forgotten the installation does a new one take its place.
    if (response.status !== 401 && response.status !== 404) return response.problem;
  }
  const response = yield* installations.install();
  if (!response.ok) return response.problem;
  const { fid, refreshToken, authToken } = response.data;
  return yield* keep({ id: fid, refreshToken, ...authToken });
}

function* keep(installation: Installation): SagaGenerator<Installation> {
  yield* put(remoteConfigInstalled(installation));
  return installation;
}

/** The values in force, by what they are for. */
export function getRemoteConfig({ remoteConfig: { values, etag } }: StoreState) {
  const group = (prefix: string): RemoteValues =>
    Object.fromEntries(Object.entries(values).filter(([key]) => key.startsWith(prefix)));
  return {
    bucketId: values.bucketId,
    adConfig: group('adConfig'),
    appConfig: group('appConfig'),
    etag,
  };
}

declare module '@/Store/state' {
  interface StoreState {
    remoteConfig: typeof INITIAL_STATE;
  }
}
