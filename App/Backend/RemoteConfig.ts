import { put, type SagaGenerator, select } from '@/Store/effects';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import { InstallationsApi, RemoteConfigApi } from './FirebaseApi';
import type { Problem } from './http';
import type { RemoteValues } from './RemoteConfigParsers';

/** Identifies this installation of the app to Firebase. */
type Installation = { id: string; refreshToken: string; token: string; tokenExpiresAt: number };

const INITIAL_STATE = defineRecord('RemoteConfigRecord', {
  installation: null as Installation | null,
  /** The config values from the last response, and their ETag. */
  values: {} as RemoteValues,
  etag: null as string | null,
})();

export const RemoteConfig = defineSlice(
  {
    key: 'remoteConfig',
    initial: INITIAL_STATE,
    stored: { secret: true },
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

/** Fetches and stores the remote config. Returns null on success, otherwise the problem. */
export function* fetchRemoteConfig(): SagaGenerator<Problem | null> {
  const installation = yield* getFirebaseInstallation();
  if (typeof installation === 'string') return installation;
  const etag = yield* select((state) => state.remoteConfig.etag);
  const response = yield* remoteConfig.fetch(installation.id, installation.token, etag);
  // Mark the rejected token as expired, so the app renews the token at the next start.
  if (response.status === 401 || response.status === 403) {
    yield* saveInstallation({ ...installation, tokenExpiresAt: 0 });
  }
  if (response.status === 304) return null;
  if (!response.ok) return response.problem;
  const { state, entries } = response.data;
  if (state === 'NO_CHANGE') return null;
  const values = Object.entries(entries);
  // Don't store the ETag of an incomplete response, otherwise the missing values would not be fetched again.
  const isComplete = values.length > 0 && values.every(([, value]) => value !== null);
  const strings = Object.fromEntries(values.map(([key, value]) => [key, value ?? '']));
  yield* put(remoteConfigActivated(strings, (isComplete && response.headers.etag) || null));
  return null;
}

/** Returns the installation with a valid token. Registers the app first if necessary. */
function* getFirebaseInstallation(): SagaGenerator<Installation | Problem> {
  const stored = yield* select((state) => state.remoteConfig.installation);
  if (stored && stored.tokenExpiresAt > Date.now() + 60_000) return stored;
  if (stored) {
    const { id, refreshToken } = stored;
    const response = yield* installations.renewToken(id, refreshToken);
    if (response.ok) return yield* saveInstallation({ id, refreshToken, ...response.data });
    // Register again only if Firebase no longer knows the installation.
    if (response.status !== 401 && response.status !== 404) return response.problem;
  }
  const response = yield* installations.install();
  if (!response.ok) return response.problem;
  const { fid, refreshToken, authToken } = response.data;
  return yield* saveInstallation({ id: fid, refreshToken, ...authToken });
}

function* saveInstallation(installation: Installation): SagaGenerator<Installation> {
  yield* put(remoteConfigInstalled(installation));
  return installation;
}

/** Returns the stored remote config, split into ad config and app config. */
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
