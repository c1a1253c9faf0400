/*
 * Checks the request bodies that AppApi produces, and what reaches the console when requests fail.
 * Both tests fill the account slot with a token getter before they run a call against a fake
 * server, which records the requests.
 */
import { accountSlot } from './accountSlot';
import { buildConfig } from './buildConfig';
import { appApi } from './clients';
import { createFakeServer, runApiCall } from './createFakeServer';

/**
 * Keeps the slot's initial content, so that filling it later replaces only the token getter.
 */
const guest = accountSlot.get();
const common = { platform: 'app', appv: '10000', os: 'ios' };

// Each row holds a name, a call, the access token and the expected fields besides the common ones.
// A null token means that `user_token` must be absent.
test.each([
  [
    'empty fields are not sent',
    () => appApi.memberLogin(),
    null,
    { device_platform: 'IOS', product_id: '1', method: 'email' },
  ],
  [
    'the string "0" is not an empty field',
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
    'requests of a member contain the current token',
    () => appApi.updateProfile({ first_name: '林', last_name: '', user_token: 'old' }),
    'current',
    { first_name: '林', user_token: 'current' },
  ],
  [
    'JSON requests contain fields with the value 0',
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
  // The slot must be filled before the call, because the form reads the token from it.
  accountSlot.fill({ ...guest, accessToken: () => accessToken });
  const server = createFakeServer();
  await runApiCall(call).response;
  // The row's fields override the common ones: JSON expects `appv` as the number 10000, forms as
  // the string '10000'. The single array element also proves that the call wasn't repeated.
  expect(server.requests.map(({ body }) => body)).toEqual([{ ...common, ...fields }]);
});

test('the log contains no personal data and no credentials', async () => {
  const levels = ['debug', 'log', 'info', 'warn', 'error'] as const;
  const log = levels.map((level) => jest.spyOn(console, level).mockImplementation(() => {}));
  accountSlot.fill({ ...guest, accessToken: () => 'access-1' });
  // Echoing the body puts the credentials into the response too, so logging a failed response
  // would expose them as well.
  const server = createFakeServer(({ body }) => ({ status: 400, body }));
  await runApiCall(() => appApi.memberLogin('email', 'lin@vornix.example', 'p4ssw0rd')).response;
  server.respond = ({ body }) => Promise.reject(new Error(JSON.stringify(body)));
  await runApiCall(() =>
    appApi.requestOtp({ method: 'phone', authId: '85291234567', action: 'bind' }),
  ).response;
  // Six attempts to log in, but only one request for a one-time code: a retry could send the user a second code.
  expect(server.requests).toHaveLength(7);
  expect(JSON.stringify(log.map(({ mock }) => mock.calls))).not.toMatch(
    /access-1|lin@|p4ssw0rd|85291234567/,
  );
});
