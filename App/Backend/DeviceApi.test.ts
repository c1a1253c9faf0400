/*
 * Checks the signed headers of a device registration. The expected HMAC-SHA256 is computed with
 * Node's own crypto instead of the library that the client uses, over the four sent header values
 * joined with "-".
 */
import { createHmac } from 'node:crypto';
import { buildConfig } from './buildConfig';
import { createFakeServer, runApiCall } from './createFakeServer';
import { DeviceApi } from './DeviceApi';

test('the registration of a device is signed', async () => {
  jest.replaceProperty(buildConfig, 'AUTH_API_SECRET_KEY', 'key-for-test');
  const server = createFakeServer();
  await runApiCall(() => DeviceApi.create().authorize()).response;
  const headers = server.requests[0]?.headers ?? {};
  const values = ['device-id', 'app-id', 'app-version', 'timestamp'].map(
    (name) => headers[`x-qz-${name}`],
  );
  // Ten digits mean seconds; the same time in milliseconds would have 13.
  expect(values[3]).toMatch(/^\d{10}$/);
  expect(headers['x-qz-signature']).toBe(
    createHmac('sha256', 'key-for-test').update(values.join('-')).digest('hex'),
  );
});
