import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { getAppVersionNumber, getBundleId, getDeviceId } from '@/Platform/device';
import { buildConfig } from './buildConfig';
import { defineClient, post } from './client';

/** Client for registering the device. Separate from `AuthApi`, so the signing code isn't loaded at each app start. */
export const DeviceApi = defineClient(
  { baseUrl: 'AUTH_API_BASE_URL' },
  {
    authorize: () => post('authorize', { retry: true, headers: getSignedDeviceHeaders }),
  },
);

/** Returns headers that identify the device, signed with the app's key. */
function getSignedDeviceHeaders() {
  const values = [
    getDeviceId(),
    getBundleId(),
    String(getAppVersionNumber()),
    String(Math.floor(Date.now() / 1000)),
  ] as const;
  const [id, app, version, time] = values;
  const key = utf8ToBytes(buildConfig.AUTH_API_SECRET_KEY);
  return {
    'x-qz-device-id': id,
    'x-qz-app-id': app,
    'x-qz-app-version': version,
    'x-qz-timestamp': time,
    'x-qz-signature': bytesToHex(hmac(sha256, key, utf8ToBytes(values.join('-')))),
  };
}
