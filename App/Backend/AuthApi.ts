import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { getAppVersionNumber, getBundleId, getDeviceId } from '@/Platform/device';
import { buildConfig } from './buildConfig';
import { defineClient, post } from './client';
import { memberToken } from './memberToken';
import { anything, fields, optional, type Read, record } from './read';

/** What each service gave, by its name. Kept as it came: web pages are handed the whole. */
const serviceTokens = record(optional(record(anything), null));
export type ServiceTokens = Read.Of<typeof serviceTokens>;

export const AuthApi = defineClient(
  { baseUrl: 'AUTH_API_BASE_URL' },
  {
    /** Exchanges the member's JWT for the tokens of the other services. */
    generateTokens: () =>
      post('auth/generateTokens', {
        json: (state) => ({ userJwt: memberToken.held(state) }),
        token: { ...memberToken, isRefused: ({ status }) => status === 401 },
        read: fields({ items: serviceTokens }),
      }),
    /** Introduces the device. */
    authorize: () => post('authorize', { headers: signedDevice }),
  },
);

/** What the device says of itself, signed with the app's key. */
function signedDevice() {
  const said = [
    getDeviceId(),
    getBundleId(),
    String(getAppVersionNumber()),
    String(Math.floor(Date.now() / 1000)),
  ] as const;
  const [id, app, version, time] = said;
  const key = utf8ToBytes(buildConfig.AUTH_API_SECRET_KEY);
  return {
    'x-qz-device-id': id,
    'x-qz-app-id': app,
    'x-qz-app-version': version,
    'x-qz-timestamp': time,
    'x-qz-signature': bytesToHex(hmac(sha256, key, utf8ToBytes(said.join('-')))),
  };
}
