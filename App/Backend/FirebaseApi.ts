/*
 * Defines the requests to Firebase: one client registers an installation and renews its token, the
 * other fetches the remote config. `install` yields an ID, a refresh token and a token that
 * expires. The ID and the expiring token go into `fetch`, the ID and the refresh token into
 * `renewToken`. Both token responses pass through the same parser, so callers get the expiry in
 * one form.
 */
import { getAppVersion, getBundleId } from '@/Platform/device';
import { os } from '@/Platform/os';
import { buildConfig } from './buildConfig';
import { defineClient, path, post } from './client';
import { languageSlot } from './languageSlot';
import { fields, optional, record, text } from './parsers';

const project = buildConfig.FIREBASE_PROJECT_ID;
const appId = os === 'ios' ? buildConfig.FIREBASE_APP_ID_IOS : buildConfig.FIREBASE_APP_ID_ANDROID;
const app = { appId, sdkVersion: 'w:1.0.0' };
const getFirebaseHeaders = () => ({ 'X-Goog-Api-Key': buildConfig.FIREBASE_API_KEY });

/** `expiresIn` is in seconds: "604800s". */
function parseInstallationToken(value: unknown) {
  const { token, expiresIn } = fields({ token: text, expiresIn: text })(value);
  // `parseInt` stops at the "s": "604800s" gives 604800, so the token expires 604,800,000 ms from
  // now. The result is a point in time on the device's clock, which can be stored and later
  // compared with `Date.now()`.
  return { token, tokenExpiresAt: Date.now() + Number.parseInt(expiresIn, 10) * 1000 };
}

/** Registers this installation of the app anonymously with Firebase. */
export const InstallationsApi = defineClient(
  { baseUrl: 'FIREBASE_INSTALLATIONS_BASE_URL', headers: getFirebaseHeaders },
  {
    install: () =>
      post(path`v1/projects/${project}/installations`, {
        retry: true,
        json: { ...app, authVersion: 'FIS_v2' },
        parse: fields({ fid: text, refreshToken: text, authToken: parseInstallationToken }),
      }),
    // Authorized by the refresh token, because the other token may have expired already. This
    // response has the token fields at its top level, whereas `install` has them under
    // `authToken`.
    renewToken: (id: string, refreshToken: string) =>
      post(path`v1/projects/${project}/installations/${id}/authTokens:generate`, {
        retry: true,
        headers: { Authorization: `FIS_v2 ${refreshToken}` },
        json: { installation: app },
        parse: parseInstallationToken,
      }),
  },
);

export const RemoteConfigApi = defineClient(
  { baseUrl: 'FIREBASE_REMOTE_CONFIG_BASE_URL', headers: getFirebaseHeaders },
  {
    /** Fetches the remote config. Without changes since `etag`, the response has no entries or the status 304. */
    fetch: (appInstanceId: string, appInstanceIdToken: string, etag: string | null) =>
      post(path`v1/projects/${project}/namespaces/firebase:fetch`, {
        headers: etag ? { 'If-None-Match': etag } : {},
        // A 304 answers the `If-None-Match` header and means that the stored values are still
        // current, so asking again would gain nothing.
        retry: ({ status }) => status !== 304,
        // Firebase selects the values by app version and language.
        json: (state) => ({
          appId,
          appInstanceId,
          appInstanceIdToken,
          appVersion: getAppVersion(),
          packageName: getBundleId(),
          languageCode: languageSlot.get()(state),
        }),
        // Invalid values become null.
        parse: fields({ state: text, entries: optional(record(optional(text, null)), {}) }),
      }),
  },
);
