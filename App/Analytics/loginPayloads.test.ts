/*
 * Checks the key order of the login payloads and that missing values are left out.
 */
import { getLoginSuccessPayload, getLoginViewPayload } from './loginPayloads';

test('login payloads have a fixed order and no missing values', () => {
  const login = { campaign: 'spring', source: 'comment', service: null, accountId: '7' };
  const platform = expect.stringMatching(/^ios\/.*\/\d+$/);
  // Comparing entries also checks the order, which `toEqual` ignores for objects.
  expect(Object.entries(getLoginSuccessPayload(login))).toEqual([
    ['accountId', '7'],
    ['funnel', 'comment'],
    ['platform', platform],
    ['campaign', 'spring'],
  ]);
  expect(getLoginViewPayload(login)).toEqual({ platform, campaign: 'spring' });
});
