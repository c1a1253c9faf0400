import { createHmac } from 'node:crypto';
import { buildConfig } from './buildConfig';
import { DeviceApi } from './DeviceApi';
import { fakeServer, runApiCall } from './fakeServer';

test('a device that introduces itself signs what it says', async () => {
  jest.replaceProperty(buildConfig, 'AUTH_API_SECRET_KEY', 'key-for-test');
  const server = fakeServer();
  await runApiCall(() => DeviceApi.create().authorize()).answer;
  const headers = server.requests[0]?.headers ?? {};
  const said = ['device-id', 'app-id', 'app-version', 'timestamp'].map(
    (name) => headers[`x-qz-${name}`],
  );
  expect(said[3]).toMatch(/^\d{10}$/);
  expect(headers['x-qz-signature']).toBe(
    createHmac('sha256', 'key-for-test').update(said.join('-')).digest('hex'),
  );
});
