import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { getAppVersionNumber, getBundleId, getDeviceId } from '@/Platform/device';
import { buildConfig } from './buildConfig';
import { defineClient, post } from './client';

/** Apart from `AuthApi`, which every start loads: signing takes a lot of code. */
export const DeviceApi = defineClient(
  { baseUrl: 'AUTH_API_BASE_URL' },
  {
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
