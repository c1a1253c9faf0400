/*
 * Tests how the transaction list recovers when loading the next page fails. The real slices and
 * sagas run against a fake server, and fake timers make the waits before automatic retries
 * instant. Each test loads page 1, changes how the server responds, scrolls to the end, and then
 * checks the visible rows and the requested pages.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { AppActions } from '@/Backend/AppRedux';
import { createFakeServer } from '@/Backend/createFakeServer';
import { features } from '@/Shell/features';
import { pickSlices, startApp } from '@/Store/startApp';
import { pointSagas } from './PointSagas';
import { TransactionListScreen } from './TransactionListScreen';

// No navigator is rendered here, so the screen is told that it has the focus.
jest.mock('@/Navigation/useIsScreenFocused', () => ({ useIsScreenFocused: () => true }));

beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * The async variant also lets promises settle between timers, and `act` applies the resulting
 * React updates before the test goes on.
 */
const advanceTime = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

/**
 * Serves three pages with one row each. Page "2" has a row with the ID "2" and the title "第2页", so
 * the titles show which pages have loaded and in what order.
 */
const respondWithPage = ({ query: { page = '' } }) => ({
  body: {
    pagination: { current_page: page, last_page: 3 },
    data: [
      { id: page, title: `第${page}页`, direction: 'in', amount: 5, created_at: '2026-03-01' },
    ],
  },
});

/** Renders the list with its first page. */
async function renderFirstPage() {
  const server = createFakeServer(respondWithPage);
  const app = await startApp(pickSlices(...features), { sagas: pointSagas });
  app.dispatch(AppActions.loadAppConfigSuccess({ isPointSystemEnable: true }));
  await render(
    <Provider store={app}>
      <TransactionListScreen />
    </Provider>,
  );
  await advanceTime(1);
  // Forgets the requests for page 1, so the tests count only what follows.
  server.requests = [];
  const scrollToEnd = async () => {
    const [list] = screen.root?.queryAll(({ props }) => props.onEndReached) ?? [];
    if (!list) throw new Error('the list is missing');
    await fireEvent(list, 'endReached');
    await advanceTime(1);
  };
  // The set removes repeats: a page that was requested again after a failure is listed once.
  const getRequestedPages = () => [...new Set(server.requests.map(({ query }) => query.page))];
  const getRowTitles = () => screen.queryAllByText(/^第\d页$/).map(({ props }) => props.children);
  return { server, scrollToEnd, getRequestedPages, getRowTitles };
}

test('if the next page gets no response, the list stays and only that page is retried', async () => {
  const { server, scrollToEnd, getRequestedPages, getRowTitles } = await renderFirstPage();
  // Throwing simulates a lost connection, as opposed to an error status from the server.
  server.respond = () => {
    throw new TypeError('Failed to fetch');
  };
  await scrollToEnd();
  expect(getRowTitles()).toEqual(['第1页']);
  server.respond = respondWithPage;
  // Nobody scrolls or taps here, so page 2 can only come from an automatic retry.
  await advanceTime(5);
  expect(getRowTitles()).toEqual(['第1页', '第2页']);
  expect(getRequestedPages()).toEqual(['2']);
});

test('after a server error the next page loads only on a tap or when the user scrolls to the end again', async () => {
  const { server, scrollToEnd, getRequestedPages, getRowTitles } = await renderFirstPage();
  server.respond = () => ({ status: 503 });
  await scrollToEnd();
  await advanceTime(60);
  // A full minute without a second request shows that a 503 isn't retried automatically.
  expect(server.requests).toHaveLength(1);
  server.respond = respondWithPage;
  await fireEvent.press(screen.getByRole('button', { name: '重试' }));
  await advanceTime(1);
  // Page 3 fails once. The second scroll must request it again without a tap on the button.
  server.respond = () => ({ status: 503 });
  await scrollToEnd();
  server.respond = respondWithPage;
  await scrollToEnd();
  expect(getRowTitles()).toEqual(['第1页', '第2页', '第3页']);
  expect(getRequestedPages()).toEqual(['2', '3']);
});
