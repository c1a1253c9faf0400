import { accountSlot } from './accountSlot';
import { buildConfig } from './buildConfig';
import { appApi } from './clients';
import { fakeServer, runApiCall } from './fakeServer';

const nobody = accountSlot.get();
const common = { platform: 'app', appv: '10000', os: 'ios' };

test.each([
  [
    'empty fields are left out',
    () => appApi.memberLogin(),
    null,
    { device_platform: 'IOS', product_id: '1', method: 'email' },
  ],
  [
    'a text "0" is no empty field',
    () => appApi.requestOtp({ method: 'phone', authId: '1', action: 'bind', isCheckUsed: '0' }),
    null,
    {
      method: 'phone',
      auth_id: '1',
      action: 'bind',
      is_check_used: '0',
      redirect_url: buildConfig.WEBVIEW_BASE_URL,
    },
  ],
  [
    'the member is named by the token that is held now',
    () => appApi.updateProfile({ first_name: '林', last_name: '', user_token: 'old' }),
    'held',
    { first_name: '林', user_token: 'held' },
  ],
  [
    'what is sent as JSON keeps a zero',
    () => appApi.createMember('lin@vornix.example', 'p4ssw0rd'),
    null,
    {
      appv: 10000,
      auth_id: 'lin@vornix.example',
      auth_secret: 'p4ssw0rd',
      method: 'email',
      accept_tnc: 0,
      device_id: '',
      device_platform: 'IOS',
      product_id: 1,
    },
  ],
])('%s', async (_, call, accessToken, fields) => {
  accountSlot.fill({ ...nobody, accessToken: () => accessToken });
  const server = fakeServer();
  await runApiCall(call).answer;
  expect(server.requests.map(({ body }) => body)).toEqual([{ ...common, ...fields }]);
});

test('nothing that names or admits the member reaches the log', async () => {
  const levels = ['debug', 'log', 'info', 'warn', 'error'] as const;
  const log = levels.map((level) => jest.spyOn(console, level).mockImplementation(() => {}));
  accountSlot.fill({ ...nobody, accessToken: () => 'access-1' });
  const server = fakeServer(({ body }) => ({ status: 400, body }));
  await runApiCall(() => appApi.memberLogin('email', 'lin@vornix.example', 'p4ssw0rd')).answer;
  server.respond = ({ body }) => Promise.reject(new Error(JSON.stringify(body)));
  await runApiCall(() =>
    appApi.requestOtp({ method: 'phone', authId: '85291234567', action: 'bind' }),
  ).answer;
  // The login goes out six times, the code once: it may have been sent.
  expect(server.requests).toHaveLength(7);
  expect(JSON.stringify(log.map(({ mock }) => mock.calls))).not.toMatch(
    /access-1|lin@|p4ssw0rd|85291234567/,
  );
});
