import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { AppActions } from '@/Backend/AppRedux';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import { settings } from '@/Settings/feature';
import type { Action } from '@/Store/action';
import { startApp, stateOf } from '@/Store/startApp';
import { lists } from './feature';
import { getItemsAction, getListFromState, listKinds, NewsList, type RowProps } from './index';
import { categoryArticles } from './newsfeedLists';

jest.mock('@/Ads/AdListItem', () => ({ AdListItem: () => null }));

const server = fakeServer();
const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue(undefined);
const articles = { ...categoryArticles, ads: null };
listKinds.add('articles', articles);
listKinds.add('ownArticles', { ...articles, isOwn: true });
listKinds.add('belowAd', { ...articles, ads: () => 'LIST_DEFAULT' });

const adAtTheTop = AppActions.loadAdConfigSuccess({
  LIST_DEFAULT: [{ adTag: 'top', positions: '0', sizes: [] }],
});

/** Three pages of a feed. */
const serve = (day: string) => {
  server.answer = async ({ query }) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    const offset = Number(query.offset ?? 0);
    const items = Array.from({ length: 30 }, (_, at) => ({
      type: 1,
      data: { articleId: `${day}${offset + at}`, title: day },
    }));
    return { body: { items, nextOffset: offset < 60 ? offset + 30 : undefined } };
  };
};
/** The phone does not notice. */
const enterTunnel = () => {
  server.answer = () => Promise.reject(new Error('in a tunnel'));
};
const asked = () => server.requests.splice(0).map(({ query }) => query.offset ?? 'first');

const renderRow = ({ entry }: RowProps) =>
  entry.type === 'article' ? <Text>{entry.data.title}</Text> : undefined;

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

async function show(listType: string = 'articles') {
  jest.useFakeTimers();
  trackEvent.mockClear();
  server.requests = [];
  const others = stateOf(backend, components, i18n, navigation, account, settings);
  const { actions, ...store } = await startApp(lists, others);
  const at = (isActive: boolean) => (
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Here', name: 'Here', params: undefined }}>
        <NewsList listType={listType} isActive={isActive} renderRow={renderRow} />
      </NavigationRouteContext>
    </Provider>
  );
  const { rerender } = await render(at(true));
  await pass(1000);
  const list = () => {
    if (!screen.root) throw new Error('there is no list');
    return screen.root;
  };
  return {
    entries: () => getListFromState(store.getState(), { listType }).listItemInfos,
    /** He has the entries from the first to the last of these before his eyes. */
    async look(first: number, last: number) {
      const viewableItems = list()
        .props.data.slice(first, last + 1)
        .map((item: unknown, index: number) => ({ item, index: first + index }));
      await fireEvent(list(), 'viewableItemsChanged', { viewableItems });
      await pass(1000);
    },
    async pull() {
      await act(() => list().props.refreshControl.props.onRefresh());
      await pass(1000);
    },
    run: async (action: Action | null) => {
      await act(() => action && store.dispatch(action));
      await pass(1000);
    },
    async leaveFor(routeName: string, meanwhile = async () => {}) {
      const before = store.getState().navigation;
      const state = { ...before, currentRouteName: routeName };
      await act(() => store.dispatch(NavigationActions.navigationChanged(state)));
      await rerender(at(false));
      await meanwhile();
      await rerender(at(true));
      await pass(1000);
    },
  };
}

test.each([
  ['waits until he is back at the top', 'articles', [], ['first']],
  ['comes at once where the list is his own', 'ownArticles', ['first', '30', '60'], []],
])('a refresh that broke off while the reader read on %s', async (_, listType, below, atTheTop) => {
  serve('早');
  const { look, pull, entries } = await show(listType);
  await look(25, 28);
  await look(50, 53);
  expect(asked()).toEqual(['first', '30', '60']);
  enterTunnel();
  await pull();
  await look(40, 43);
  await pass(5000);
  server.requests = [];
  serve('晚');
  await pass(20_000);
  expect(asked()).toEqual(below);
  await look(0, 3);
  expect(asked()).toEqual(atTheTop);
  expect(entries()[0]?.id).toBe('晚0');
});

test.each([
  ['the next page comes in its place', [25], ['first', '60']],
  ['nothing does where there is no more', [25, 50], ['first']],
])('who reads on puts off a refresh that waits for the signal: %s', async (_, before, next) => {
  serve('早');
  const { look, pull, run, entries } = await show();
  for (const first of before) await look(first, first + 3);
  await run(NetworkStateActions.updateIsConnected(false));
  await pull();
  await look(50, 53);
  server.requests = [];
  serve('晚');
  await run(NetworkStateActions.updateIsConnected(true));
  expect([asked(), entries().length, entries()[59]?.id]).toEqual([next, 90, '早59']);
  await look(0, 3);
  expect([asked(), entries()[0]?.id]).toEqual([['first'], '晚0']);
});

const trouble = '网络连线问题，请稍后再试';

test('at the very end no trouble is left when the network is back, and he has all that he had', async () => {
  serve('早');
  const { look, pull, entries } = await show();
  for (const first of [25, 50, 86]) await look(first, first + 3);
  server.answer = () => ({ status: 500 });
  await pull();
  await look(86, 89);
  enterTunnel();
  await fireEvent.press(screen.getByText(trouble));
  await pass(1000);
  screen.getByText(trouble);
  serve('晚');
  await pass(20_000);
  expect(screen.queryByText(trouble)).toBeNull();
  expect([entries().length, entries()[0]?.id]).toEqual([90, '早0']);
});

test('who has come to the end of a list of his own in a tunnel gets the next page after it', async () => {
  serve('早');
  const { look, pull, entries } = await show('ownArticles');
  enterTunnel();
  await pull();
  await look(26, 29);
  serve('晚');
  await pass(20_000);
  expect(entries()).toHaveLength(60);
});

test('a list out of sight takes no refresh from another tab that shows the same', async () => {
  serve('早');
  const { look, leaveFor, run, entries } = await show();
  for (const first of [25, 50]) await look(first, first + 3);
  await leaveFor(BottomTabRoutes.Issue, async () => {
    await run(NetworkStateActions.updateIsConnected(false));
    await run(getItemsAction({ listType: 'articles' }, null));
    await look(40, 43);
    serve('晚');
    await run(NetworkStateActions.updateIsConnected(true));
    expect(entries()[0]?.id).toBe('晚0');
    enterTunnel();
    await run(getItemsAction({ listType: 'articles' }, null));
    serve('夜');
    await pass(5000);
    expect(entries()[0]?.id).toBe('夜0');
  });
});

test.each([
  ['awaited by who is at the top again', [0, 3], ['first'], '晚0'],
  ['not forced on who reads on', [26, 29], ['first'], '早0'],
])('a slow answer is %s', async (_, [first = 0, last = 0], wanted, top) => {
  serve('早');
  const { look, pull, entries } = await show();
  await look(25, 28);
  const { promise, resolve } = Promise.withResolvers<void>();
  server.requests = [];
  server.answer = async () => {
    await promise;
    return { body: { items: [{ type: 1, data: { articleId: '晚0', title: '晚' } }] } };
  };
  await pull();
  await look(25, 28);
  await look(first, last);
  resolve();
  await pass(1000);
  expect([asked(), entries()[0]?.id]).toEqual([wanted, top]);
});

test('while the newest is on its way, a pull asks for nothing', async () => {
  serve('早');
  const { pull } = await show();
  const { promise, resolve } = Promise.withResolvers<void>();
  server.requests = [];
  server.answer = async () => {
    await promise;
    return { body: { items: [] } };
  };
  for (let pulls = 0; pulls < 5; pulls++) await pull();
  expect(asked()).toEqual(['first']);
  resolve();
  await pass(1000);
  await pull();
  expect(asked()).toEqual(['first']);
});

test('a list that became short under an article goes on when the reader is back', async () => {
  serve('早');
  const { look, leaveFor, run } = await show();
  await look(15, 18);
  server.requests = [];
  await leaveFor('ArticleDetail', () => run(getItemsAction({ listType: 'articles' }, null)));
  expect(asked()).toEqual(['first', '30']);
});

test.each([
  ['the first news', 'articles', 0],
  ['the first news below an ad that did not come', 'belowAd', 1],
])(
  'who has read on finds his place after an article, and the newest at %s',
  async (_, listType, top) => {
    serve('早');
    const { look, leaveFor, run, entries } = await show(listType);
    await run(adAtTheTop);
    // On his way up he still has them in hand.
    for (const first of [25, 12]) await look(first, first + 3);
    serve('晚');
    const refresh = () => run(getItemsAction({ listType }, null));
    await leaveFor('ArticleDetail', refresh);
    await refresh();
    expect(entries()[0]?.id).toBe('早0');
    await look(top, top + 3);
    expect(entries()[0]?.id).toBe('晚0');
  },
);

test("a reader's own list comes anew when his sign-in has ended under an article", async () => {
  serve('早');
  const { leaveFor, run, entries } = await show('ownArticles');
  server.requests = [];
  await leaveFor('ArticleDetail', () => run(AuthActions.authLogout()));
  expect([asked(), entries().length]).toEqual([['first'], 30]);
});

test('who was signed out under an article reads in a list of his own that there is none, not of trouble', async () => {
  serve('早');
  const { leaveFor, run } = await show('ownArticles');
  server.answer = () => ({ status: 401 });
  await leaveFor('ArticleDetail', () => run(AuthActions.authLogout()));
  screen.getByText('找不到相关文章');
});

test('who comes back to a channel below an ad reaches its first news each time', async () => {
  serve('早');
  const { look, leaveFor, run } = await show('belowAd');
  await run(adAtTheTop);
  await look(0, 2);
  for (const _ of ['first', 'second']) {
    trackEvent.mockClear();
    await leaveFor(BottomTabRoutes.Home);
    const reached = trackEvent.mock.calls.filter(([, action]) => action === EVT_ACTION.REACH);
    expect(reached).toHaveLength(2);
  }
});

test('who comes back to a channel reaches its first news again, and nothing after an article', async () => {
  serve('早');
  const { look, leaveFor } = await show();
  await look(0, 2);
  const reached = () =>
    trackEvent.mock.calls.splice(0).filter(([, action]) => action === EVT_ACTION.REACH).length;
  expect(reached()).toBe(3);
  await leaveFor('ArticleDetail');
  expect(reached()).toBe(0);
  await leaveFor(BottomTabRoutes.Home);
  expect(reached()).toBe(3);
  await look(20, 22);
  expect(reached()).toBe(3);
  // He comes back to the top, not there.
  await leaveFor(BottomTabRoutes.Home);
  expect(reached()).toBe(0);
});
