import { getLoginSuccessPayload, getLoginViewPayload } from './loginPayloads';

test('tell the way to the sign-in in a fixed order, without what is missing', () => {
  const way = { campaign: 'spring', source: 'comment', service: null, accountId: '7' };
  const platform = expect.stringMatching(/^ios\/.*\/\d+$/);
  expect(Object.entries(getLoginSuccessPayload(way))).toEqual([
    ['accountId', '7'],
    ['funnel', 'comment'],
    ['platform', platform],
    ['campaign', 'spring'],
  ]);
  expect(getLoginViewPayload(way)).toEqual({ platform, campaign: 'spring' });
});
