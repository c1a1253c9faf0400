/*
 * Runs the redeem saga against a fake server and checks what ends up in the `scanner` state. Each
 * row pairs one response with the part of the state it must lead to.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { startApp } from '@/Store/startApp';
import { Scanner, ScannerActions } from './ScannerRedux';
import { scannerSagas } from './ScannerSagas';

/**
 * The defaults of a rejection. A row spreads them first and then overrides what its response
 * supplies, such as the header "明天再来".
 */
const failed = { title: '交易通知', icon: 'icoTransactionError', header: '交易不成功' };
const cancelled = '交易已取消，系统不会计算是次交易。';
const inTheRecord = '详细交易资料可于完成后在交易纪录中查阅';
const systemError = '系统错误，请于稍后重试';

test.each([
  [
    'a success response without texts shows the default texts',
    { body: 'OK' },
    { error: null, icon: 'icoTransactionIn', header: '你已成功收取', amount: 0 },
  ],
  [
    'a rejection without an error code counts as an invalid code',
    { status: 400 },
    { ...failed, error: true, errorCode: 6008, body: systemError, footer: cancelled },
  ],
  [
    'missing and empty texts of a rejection are replaced by defaults',
    { status: 400, body: { errors: [6010], text: { header: '明天再来', body: '' } } },
    { ...failed, errorCode: 6010, header: '明天再来', body: systemError, footer: cancelled },
  ],
  [
    'a gateway timeout is not shown as a failure',
    { status: 504 },
    { icon: '', header: '处理中', body: '', footer: inTheRecord },
  ],
])('%s', async (_, response, result) => {
  const server = createFakeServer(() => response);
  const { run, getState } = await startApp({
    slices: [NetworkState, Scanner],
    sagas: scannerSagas,
  });
  await run(ScannerActions.rewardsRedeemRequest('AB-12', 'scan'));
  // Compares only the listed fields, so a row can leave out those it isn't about.
  expect(getState().scanner.toObject()).toMatchObject(result);
  // Even the 504 must not be sent again, because the server may already have added the points.
  expect(server.requests).toHaveLength(1);
});
