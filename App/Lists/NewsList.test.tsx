import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { FlatList, Text } from 'react-native';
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
import { createSeededRandom } from '@/Store/createSeededRandom';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { Metrics } from '@/Themes/Metrics';
import { lists } from './feature';
import {
  getItemsAction,
  getListFromState,
  listKinds,
  NewsList,
  type NewsListHandle,
  type RowProps,
} from './index';
import { categoryArticles } from './newsfeedLists';

jest.mock('@/Ads/AdListItem', () => ({ AdListItem: () => null }));

const server = fakeServer();
const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue(undefined);
const articles = { ...categoryArticles, ads: null };
listKinds.add('articles', articles);
listKinds.add('ownArticles', { ...articles, isPersonal: true });
listKinds.add('belowAd', { ...articles, getAdConfigKey: () => 'LIST_DEFAULT' });

const adAtTheTop = AppActions.loadAdConfigSuccess({
  LIST_DEFAULT: [{ adTag: 'top', positions: '0', sizes: [] }],
});

/** Of three pages of a feed the one that is asked for. Newer news have numbers below 0 and push the others on. */
function pageOf(edition: string, { query }: { query: Record<string, string> }, newer = 0) {
  const offset = Number(query.offset ?? 0);
  const end = Math.min(offset + 30, newer + 90);
  const items = Array.from({ length: end - offset }, (_, at) => ({
    type: 1,
    data: { articleId: `${edition}${offset + at - newer}`, title: edition },
  }));
  return { items, nextOffset: end < newer + 90 ? end : undefined };
}
const serve = (edition: string) => {
  server.respond = async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return { body: pageOf(edition, request) };
  };
};
/** The phone does not notice. */
const enterTunnel = () => {
  server.respond = () => Promise.reject(new Error('in a tunnel'));
};
const asked = () => server.requests.splice(0).map(({ query }) => query.offset ?? 'first');

const renderRow = ({ entry }: RowProps) =>
  entry.type === 'article' ? <Text>{entry.data.title}</Text> : undefined;

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

async function show(listType: string = 'articles') {
  jest.useFakeTimers();
  trackEvent.mockClear();
  server.requests = [];
  const others = withSlicesOnly(backend, components, i18n, navigation, account, settings);
  const { actions, ...store } = await startApp(lists, others);
  const handle = createRef<NewsListHandle>();
  const at = (isActive: boolean) => (
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Here', name: 'Here', params: undefined }}>
        <NewsList ref={handle} listType={listType} isActive={isActive} renderRow={renderRow} />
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
    state: () => getListFromState(store.getState(), { listType }),
    entries: () => getListFromState(store.getState(), { listType }).listItemInfos,
    /** He has the entries from the first to the last of these before his eyes. */
    async look(first: number, last: number) {
      await fireEvent.scroll(list(), { nativeEvent: { contentOffset: { y: first * 100 } } });
      const viewableItems = list()
        .props.data.slice(first, last + 1)
        .map((item: unknown, index: number) => ({ item, index: first + index }));
      await fireEvent(list(), 'viewableItemsChanged', { viewableItems });
      await pass(1000);
    },
    /** He moves the list by a finger's breadth, and sees the same. */
    async nudge(distance: number) {
      await fireEvent.scroll(list(), { nativeEvent: { contentOffset: { y: distance } } });
      await pass(1000);
    },
    async pull(rest = 1000) {
      await act(() => list().props.refreshControl.props.onRefresh());
      await pass(rest);
    },
    run: async (action: Action | null) => {
      await act(() => action && store.dispatch(action));
      await pass(1000);
    },
    async tapTab() {
      await act(() => handle.current?.scrollToTopAndRefresh());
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
  ['waits until he is back at the top', 'articles', [25, 50], ['first'], []],
  ['is asked for there when he needed the next page first', 'articles', [25], ['60'], ['first']],
  ['comes at once where the list is his own', 'ownArticles', [25, 50], ['first', '30', '60'], []],
])(
  'a refresh that broke off while the reader read on %s',
  async (_, listType, before, below, atTheTop) => {
    serve('早');
    const { look, pull, entries } = await show(listType);
    for (const first of before) await look(first, first + 3);
    enterTunnel();
    await pull();
    await look(50, 53);
    await pass(5000);
    server.requests = [];
    serve('晚');
    await pass(20_000);
    expect(asked()).toEqual(below);
    await look(0, 3);
    expect(asked()).toEqual(atTheTop);
    expect(entries()[0]?.id).toBe('晚0');
  },
);

test('a refresh that was refused is asked for at the top, when he needed the next page first', async () => {
  serve('早');
  const { look, pull, entries } = await show();
  await look(25, 28);
  server.respond = () => ({ status: 500 });
  await pull();
  serve('晚');
  server.requests = [];
  await look(50, 53);
  await look(0, 3);
  expect([asked(), entries()[0]?.id]).toEqual([['60', 'first'], '晚0']);
});

test('a refresh that broke off is asked for once by who comes back from another tab', async () => {
  serve('早');
  const { look, pull, leaveFor, entries } = await show();
  await look(25, 28);
  enterTunnel();
  await pull();
  serve('晚');
  await look(50, 53);
  server.requests = [];
  await leaveFor(BottomTabRoutes.Issue);
  expect([asked(), entries()[0]?.id]).toEqual([['first'], '晚0']);
});

test.each([
  ['the next page comes after it', [25], ['first', '60']],
  ['nothing does where there is no more', [25, 50], ['first']],
])(
  'who reads on keeps his place when a refresh has waited for the signal: %s',
  async (_, before, next) => {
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
    expect([asked(), entries()[0]?.id]).toEqual([[], '晚0']);
  },
);

const trouble = '网络连线问题，请稍后再试';

test('at the very end no trouble is left when the network is back, and he has all that he had', async () => {
  serve('早');
  const { look, pull, entries } = await show();
  for (const first of [25, 50, 86]) await look(first, first + 3);
  server.respond = () => ({ status: 500 });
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
  server.respond = async () => {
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

test.each([
  ['the newest greets who waits at the top', 0, 1],
  ['who reads on at once is not carried back', 7, 0],
])('after a pull %s', async (_, place, times) => {
  serve('早');
  const { pull, look } = await show();
  const scrolls = jest.spyOn(FlatList.prototype, 'scrollToOffset');
  await pull(100);
  await look(place, place + 3);
  expect(scrolls).toHaveBeenCalledTimes(times);
  scrolls.mockRestore();
});

test('while the newest is on its way, a pull asks for nothing', async () => {
  serve('早');
  const { pull } = await show();
  const { promise, resolve } = Promise.withResolvers<void>();
  server.requests = [];
  server.respond = async () => {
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

test.each([
  ['below the top, until he is there', [25, 12]],
  ['at the top, until he is back', []],
])('a new first page that comes under an article waits for who was %s', async (_, read) => {
  serve('早');
  const { look, leaveFor, run, entries } = await show();
  // On his way up he still reads what he had.
  for (const first of read) await look(first, first + 3);
  serve('晚');
  const refresh = () => run(getItemsAction({ listType: 'articles' }, null));
  await leaveFor('ArticleDetail', async () => {
    await refresh();
    expect(entries()[0]?.id).toBe('早0');
  });
  await refresh();
  expect(entries()[0]?.id).toBe(read.length > 0 ? '早0' : '晚0');
  await look(0, 3);
  expect(entries()[0]?.id).toBe('晚0');
});

test('a next page that is on its way when the newest come in is not for them', async () => {
  serve('早');
  const { look, run, entries } = await show();
  await look(9, 9);
  await run(getItemsAction({ listType: 'articles' }, null));
  const { promise, resolve } = Promise.withResolvers<void>();
  const { respond: answer } = server;
  server.respond = async (request) => {
    await promise;
    return answer(request);
  };
  await look(26, 29);
  await look(0, 3);
  resolve();
  await pass(1000);
  expect(entries()).toHaveLength(30);
});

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
  server.respond = () => ({ status: 401 });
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

test('whatever comes while he reads, he keeps his place, and at the top he has the newest', async () => {
  const params = { listType: 'articles' };
  for (let seed = 1; seed <= 10; seed++) {
    const random = createSeededRandom(seed);
    const any = (moves: readonly (() => unknown)[]) => moves[random(moves.length)]?.();
    let newer = 0;
    let network: 'works' | 'breaks off' | 'refuses' = 'works';
    let way = Promise.withResolvers<void>();
    const free = () => way.resolve();
    free();
    let emptyPages = 0;
    server.respond = async (request) => {
      await way.promise;
      if (network === 'breaks off') throw new Error('in a tunnel');
      if (network === 'refuses') return { status: 500 };
      // Now and then some pages have no entries, though more follow.
      emptyPages = random(4) === 0 && emptyPages < 3 ? emptyPages + 1 : 0;
      if (emptyPages > 0) return { body: { items: [], nextOffset: request.query.offset ?? 0 } };
      return { body: pageOf('第', request, newer) };
    };
    const { state, entries, look, nudge, pull, run, tapTab, leaveFor } = await show();
    /** The first entry that he sees. */
    let place = 0;
    const go = async (to: number) => {
      place = Math.max(0, Math.min(to, entries().length - 4));
      await look(place, place + 3);
    };
    const events = [
      () => pass(5000),
      () => {
        newer += random(4);
      },
      () => {
        network = (['works', 'works', 'breaks off', 'refuses'] as const)[random(4)] ?? 'works';
      },
      () => {
        free();
        way = Promise.withResolvers();
      },
      async () => {
        free();
        await pass(1000);
      },
    ];
    const elsewhere = async () => {
      // The article page asks, too, and so does another tab that shows the same.
      const askForNext = () => {
        const { fetching, nextOffset } = state();
        return !fetching && nextOffset !== null && run(getItemsAction(params, nextOffset));
      };
      const others = [() => run(getItemsAction(params, null)), askForNext];
      for (let steps = random(4); steps > 0; steps--) await any([...events, ...others]);
    };
    const readAnArticle = () => leaveFor('ArticleDetail', elsewhere);
    const beginAnew = async (how: () => Promise<void>) => {
      place = 0;
      await how();
      await go(0);
    };
    const moves = [
      () => go(place + random(30)),
      () => go(place + random(30)),
      () => go(place - random(40)),
      () => go(0),
      () => place === 0 && pull(),
      () => place === 0 && nudge(random(Metrics.vxHeaderHeight)),
      () => beginAnew(tapTab),
      () => beginAnew(() => leaveFor(BottomTabRoutes.Issue, elsewhere)),
    ];
    for (let step = 0; step < 40; step++) {
      const when = `history ${seed}, step ${step}`;
      await any(moves);
      const before = entries().slice(0, place + 4);
      await any([...events, readAnArticle]);
      if (place > 0) expect([when, entries().slice(0, place + 4)]).toEqual([when, before]);
      else expect([when, state().pendingFirstPage]).toEqual([when, null]);
      const numbers = entries().map(({ id }) => Number(id.slice(1)));
      const [first = 0] = numbers;
      expect([when, numbers]).toEqual([when, numbers.map((_, at) => first + at)]);
    }
    network = 'works';
    free();
    // What broke off is asked for after ever longer pauses.
    await pass(1_200_000);
    for (let pages = 0; pages < 4; pages++) {
      // What was refused is asked for when he comes to the end again.
      await go(place - 5);
      await go(entries().length);
    }
    const end = [entries().at(-1)?.id, screen.queryAllByText(trouble).length];
    expect([seed, ...end]).toEqual([seed, '第89', 0]);
    await go(0);
    await pull();
    expect(entries()[0]?.id).toBe(`第${-newer}`);
    await screen.unmount();
  }
  // On a busy machine these few seconds become many.
}, 180_000);
