import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { AppActions } from '@/Backend/AppRedux';
import { fakeServer } from '@/Backend/fakeServer';
import { features } from '@/Shell/features';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { pointSagas } from './PointSagas';
import { TransactionListScreen } from './TransactionListScreen';

jest.mock('@/Navigation/useIsScreenFocused', () => ({ useIsScreenFocused: () => true }));

beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

const answer = ({ query: { page = '' } }) => ({
  body: {
    pagination: { current_page: page, last_page: 3 },
    data: [
      { id: page, title: `第${page}页`, direction: 'in', amount: 5, created_at: '2026-03-01' },
    ],
  },
});

/** A member has read to the end of the first page. */
async function open() {
  const server = fakeServer(answer);
  const app = await startApp(withSlicesOnly(...features), { sagas: pointSagas });
  app.dispatch(AppActions.loadAppConfigSuccess({ isPointSystemEnable: true }));
  await render(
    <Provider store={app}>
      <TransactionListScreen />
    </Provider>,
  );
  await pass(1);
  server.requests = [];
  const readOn = async () => {
    const [list] = screen.root?.queryAll(({ props }) => props.onEndReached) ?? [];
    if (!list) throw new Error('there is no list');
    await fireEvent(list, 'endReached');
    await pass(1);
  };
  const pages = () => [...new Set(server.requests.map(({ query }) => query.page))];
  const rows = () => screen.queryAllByText(/^第\d页$/).map(({ props }) => props.children);
  return { server, readOn, pages, rows };
}

test('of a list whose next page breaks off all stays, and that page alone comes with the network', async () => {
  const { server, readOn, pages, rows } = await open();
  server.respond = () => {
    throw new TypeError('Failed to fetch');
  };
  await readOn();
  expect(rows()).toEqual(['第1页']);
  server.respond = answer;
  await pass(5);
  expect(rows()).toEqual(['第1页', '第2页']);
  expect(pages()).toEqual(['2']);
});

test('a page that the server refused is asked for by a tap, or at the end again', async () => {
  const { server, readOn, pages, rows } = await open();
  server.respond = () => ({ status: 503 });
  await readOn();
  await pass(60);
  expect(server.requests).toHaveLength(1);
  server.respond = answer;
  await fireEvent.press(screen.getByRole('button', { name: '重试' }));
  await pass(1);
  server.respond = () => ({ status: 503 });
  await readOn();
  server.respond = answer;
  await readOn();
  expect(rows()).toEqual(['第1页', '第2页', '第3页']);
  expect(pages()).toEqual(['2', '3']);
});
