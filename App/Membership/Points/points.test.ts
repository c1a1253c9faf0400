/*
 * Tests the points logic without rendering: how transfer responses are classified, which message
 * an error code gets, and how the balance and the transaction list change in the store. The store
 * tests start an app with the real slices and sagas, let a fake server answer, and compare the
 * state after `run`. Each of them starts its own app, so no state carries over.
 */
import { SessionActions } from '@/Account';
import { createFakeServer } from '@/Backend/createFakeServer';
import type { ApiResponse } from '@/Backend/http';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { startApp } from '@/Store/startApp';
import { errorMessageFromCode, getTransferOutcome } from './CurrencyParsers';
import { groupByMonth } from './groupByMonth';
import { MyMembershipPoint, MyMembershipPointActions } from './MyMembershipPointRedux';
import { pointSagas } from './PointSagas';
import { TransactionList, TransactionListActions } from './TransactionListRedux';

const start = () =>
  startApp({
    slices: [NetworkState, MyMembershipPoint, TransactionList],
    sagas: pointSagas,
  });
/**
 * Spread over a transaction to imitate a server that sends no usable title or direction.
 */
const withoutTexts = { title: null, direction: undefined };
/**
 * `id` is `unknown` so that tests can also pass numbers, `null` and an empty string.
 */
const createTransaction = (id: unknown, created_at = '2026-03-01T08:00:00+08:00') => ({
  id,
  title: '签到',
  direction: 'in',
  amount: 5,
  created_at,
});

// A transfer is only `rejected` if that is certain; `unknown` means that it may have gone through.
// A numeric error code makes even a 500 or 502 a rejection, whereas the same status without a body
// stays unknown. The 504 row has an `errors` array too, but its entry is an object and not a code.
// A 404 needs no body to be a rejection, but a 408 is unknown, as is a missing status.
test.each<[ReturnType<typeof getTransferOutcome>, number | null, unknown]>([
  ['done', 200, null],
  ['done', 204, '<html>'],
  ['rejected', 400, { errors: [6004] }],
  ['rejected', 404, null],
  ['rejected', 500, { errors: [6005] }],
  ['unknown', 500, null],
  ['unknown', 503, '<html>'],
  ['unknown', 520, null],
  ['unknown', 408, null],
  ['rejected', 502, { errors: [6007] }],
  ['unknown', 502, '<html>'],
  ['unknown', 504, { errors: [{ message: 'late' }] }],
  ['unknown', null, null],
])('the outcome is %s for the status %s with the body %j', (outcome, status, data) => {
  // `ok` is false in every row, even for 200 and 204, so the expected outcomes must follow from
  // the status and the body.
  const response = { ok: false, problem: 'INVALID_RESPONSE', status, data };
  expect(getTransferOutcome(response as ApiResponse)).toBe(outcome);
});

test('error codes without a specific message show the default message', () => {
  const texts = [2000, 6003, 6006, 6008, undefined].map(errorMessageFromCode);
  const any = '发生错误，请重试';
  expect(texts).toEqual(['登录逾时，请重新登录', '请绑定手机启动积分功能', any, any, any]);
});

test('missing fields of the balance get defaults, and an error clears the balance', async () => {
  const { run, getState } = await start();
  const server = createFakeServer(() => ({
    body: {
      balance_amount: 70,
      transactions: [
        createTransaction(''),
        { ...createTransaction(5), ...withoutTexts },
        createTransaction(null),
      ],
    },
  }));
  await run(MyMembershipPointActions.myMembershipPointRequest());
  const loaded = getState().myMembershipPoint;
  expect(loaded).toMatchObject({ balance: 70, isPhoneBinded: false, isWhitelisted: false });
  // Two of the three transactions remain. The numeric ID 5 has become the string '5', and a
  // transaction without a usable ID has `undefined`.
  expect(loaded.transactions.map(({ id }) => id)).toEqual(['5', undefined]);
  // The points are not stored on the device.
  expect(MyMembershipPoint.stored?.write?.(loaded)).toEqual(MyMembershipPoint.initial);

  // From here on the same server rejects the request. The balance of 70 from the first response
  // must not remain next to the error message.
  server.respond = () => ({ status: 400, body: { errors: [6003] } });
  await run(MyMembershipPointActions.myMembershipPointRequest());
  expect(getState().myMembershipPoint).toMatchObject({
    balance: 0,
    transactions: [],
    fetching: false,
    errorMessage: '请绑定手机启动积分功能',
  });
  expect(server.requests.map(({ headers }) => headers.authorization)).toEqual([
    undefined,
    undefined,
  ]);
});

test('a balance that arrives after the sign-out is ignored', async () => {
  const { run, dispatch, getState } = await start();
  let respond = () => {};
  createFakeServer(
    () =>
      new Promise((resolve) => {
        // Holds the response back until the test calls `respond`, so that the sign-out comes
        // between the request and its response.
        respond = () => resolve({ body: { balance_amount: 70 } });
      }),
  );
  dispatch(MyMembershipPointActions.myMembershipPointRequest());
  dispatch(SessionActions.logoutSuccess());
  respond();
  await run();
  expect(getState().myMembershipPoint).toEqual(MyMembershipPoint.initial);
});

// Page 2 repeats transaction 3, as happens when a new transaction shifts the pages between two
// requests. The result has it once, and March gets one header although its transactions come from
// both pages.
test('a month across two pages has one header, and duplicate transactions are removed', async () => {
  const { run, getState } = await start();
  const pages: Record<string, object[]> = {
    1: [createTransaction(4), createTransaction(3)],
    2: [
      createTransaction(3),
      createTransaction(2),
      createTransaction(1, '2025-12-31T23:30:00+08:00'),
    ],
  };
  createFakeServer(({ query: { page = '' } }) => ({
    body: { pagination: { current_page: page, last_page: 2 }, data: pages[page] },
  }));
  await run(TransactionListActions.transactionListRequest(1, 20));
  expect(getState().transactionList).toMatchObject({ hasNext: true, nextPage: 2 });
  await run(TransactionListActions.transactionListRequest(2, 20));
  const { transactions, hasNext } = getState().transactionList;
  expect(hasNext).toBe(false);
  expect(
    groupByMonth(transactions).map((entry) => ('item' in entry ? entry.item.id : entry.key)),
  ).toEqual(['2026-03', '4', '3', '2', '2025-12', '1']);
});
