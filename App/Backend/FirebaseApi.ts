import { getAppVersion, getBundleId } from '@/Platform/device';
import { os } from '@/Platform/os';
import { buildConfig } from './buildConfig';
import { defineClient, path, post } from './client';
import { languageSlot } from './languageSlot';
import { fields, optional, record, text } from './parsers';

const project = buildConfig.FIREBASE_PROJECT_ID;
const appId = os === 'ios' ? buildConfig.FIREBASE_APP_ID_IOS : buildConfig.FIREBASE_APP_ID_ANDROID;
const app = { appId, sdkVersion: 'w:1.0.0' };
const headers = () => ({ 'X-Goog-Api-Key': buildConfig.FIREBASE_API_KEY });

/** Its lifetime comes in seconds: "604800s". */
function readToken(value: unknown) {
  const { token, expiresIn } = fields({ token: text, expiresIn: text })(value);
  return { token, tokenExpiresAt: Date.now() + Number.parseInt(expiresIn, 10) * 1000 };
}

/** Makes the device known to the publisher's Firebase project, without a name. */
export const InstallationsApi = defineClient(
  { baseUrl: 'FIREBASE_INSTALLATIONS_BASE_URL', headers },
  {
    install: () =>
      post(path`v1/projects/${project}/installations`, {
        json: { ...app, authVersion: 'FIS_v2' },
        parse: fields({ fid: text, refreshToken: text, authToken: readToken }),
      }),
    renewToken: (id: string, refreshToken: string) =>
      post(path`v1/projects/${project}/installations/${id}/authTokens:generate`, {
        headers: { Authorization: `FIS_v2 ${refreshToken}` },
        json: { installation: app },
        parse: readToken,
      }),
  },
);

export const RemoteConfigApi = defineClient(
  { baseUrl: 'FIREBASE_REMOTE_CONFIG_BASE_URL', headers },
  {
    /** Gives no entries, or the status 304, when those that the tag stands for are still the current ones. */
    fetch: (appInstanceId: string, appInstanceIdToken: string, etag: string | null) =>
      post(path`v1/projects/${project}/namespaces/firebase:fetch`, {
        headers: etag ? { 'If-None-Match': etag } : {},
        retry: ({ status }) => status !== 304,
        // The publisher may give other values to other versions and languages.
        json: (state) => ({
          appId,
          appInstanceId,
          appInstanceIdToken,
          appVersion: getAppVersion(),
          packageName: getBundleId(),
          languageCode: languageSlot.get()(state),
        }),
        // Null is a value that cannot be read.
        parse: fields({ state: text, entries: optional(record(optional(text, null)), {}) }),
      }),
  },
);
