/*
 * Runs `NewsList` with a started store and a fake server, above all to check when a refresh may
 * replace the entries on screen. `renderList` mounts the list and returns helpers that scroll,
 * pull, dispatch and change screens, then let fake time pass so that responses can arrive. Article
 * ids begin with the edition that served them, so the first id tells which response is shown.
 * Tests assign `server.respond` to change later answers and empty `server.requests` to count from
 * that point. The last test replays random sequences and checks general rules after each step.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { FlatList, Text } from 'react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { AuthActions } from '@/Account/Sso/AuthRedux';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { AppActions } from '@/Backend/AppRedux';
import { createFakeServer } from '@/Backend/createFakeServer';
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
import { pickSlices, startApp } from '@/Store/startApp';
import { Metrics } from '@/Themes/Metrics';
import { lists } from './feature';
import {
  createListRequestAction,
  getListFromState,
  listKinds,
  NewsList,
  type NewsListHandle,
  type RowProps,
} from './index';
import { categoryArticles } from './newsfeedLists';

// An ad draws nothing here, but its row still takes up an index in the list.
jest.mock('@/Ads/AdListItem', () => ({ AdListItem: () => null }));

const server = createFakeServer();
const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue(undefined);
/**
 * Without an ad key, row index and article index agree: rows 0 to 2 are three articles. The kind
 * "belowAd" brings the ads back for one test.
 */
const articles = { ...categoryArticles, getAdConfigKey: null };
listKinds.add('articles', articles);
listKinds.add('personalArticles', { ...articles, isPersonal: true });
listKinds.add('belowAd', { ...articles, getAdConfigKey: () => 'LIST_DEFAULT' });

const adConfigWithFirstAd = AppActions.loadAdConfigSuccess({
  LIST_DEFAULT: [{ adTag: 'top', positions: '0', sizes: [] }],
});

/**
 * Returns a page of a feed with 90 articles. For the edition "早", their ids are "早0" to "早89".
 * `newer` is the number of articles to add at the top. Their ids are "早-1", "早-2" and so on.
 */
function createPage(edition: string, { query }: { query: Record<string, string> }, newer = 0) {
  // Offsets count from the newest article, so they shift when `newer` grows. With `newer` 2,
  // offset 60 gives the ids 58 to 87 and the next offset 90; offset 90 gives 88 and 89 and no next
  // offset, which ends the list.
  const offset = Number(query.offset ?? 0);
  const end = Math.min(offset + 30, newer + 90);
  const items = Array.from({ length: end - offset }, (_, at) => ({
    type: 1,
    data: { articleId: `${edition}${offset + at - newer}`, title: edition },
  }));
  return { items, nextOffset: end < newer + 90 ? end : undefined };
}
const serve = (edition: string) => {
  // The delay keeps a request open for a while, so that a test can scroll during a refresh.
  server.respond = async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return { body: createPage(edition, request) };
  };
};
/** Lets all requests fail, although the device still reports a connection. */
const loseConnection = () => {
  // The request itself fails here. A response with status 500 is a different case: a lost
  // connection is retried after some time, but a rejected request waits until the user reaches the
  // top or the end again.
  server.respond = () => Promise.reject(new Error('connection lost'));
};
/**
 * `splice` empties the record, so the next call reports only later requests. A request without an
 * offset is a refresh and appears as "first".
 */
const takeRequestedOffsets = () =>
  server.requests.splice(0).map(({ query }) => query.offset ?? 'first');

const renderRow = ({ entry }: RowProps) =>
  entry.type === 'article' ? <Text>{entry.data.title}</Text> : undefined;

/**
 * The async variant lets promises settle between timers, and `act` applies the resulting React
 * updates before the test goes on.
 */
const advanceTime = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

/**
 * The fake timers must be installed before the app starts, or timers set during the start would
 * run on the real clock.
 */
async function renderList(listType: string = 'articles') {
  jest.useFakeTimers();
  trackEvent.mockClear();
  server.requests = [];
  const others = pickSlices(backend, components, i18n, navigation, account, settings);
  const { actions, ...store } = await startApp(lists, others);
  const handle = createRef<NewsListHandle>();
  const renderWith = (isActive: boolean) => (
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Here', name: 'Here', params: undefined }}>
        <NewsList ref={handle} listType={listType} isActive={isActive} renderRow={renderRow} />
      </NavigationRouteContext>
    </Provider>
  );
  const { rerender } = await render(renderWith(true));
  await advanceTime(1000);
  // Looked up at each use, because a new render can replace the element and its props.
  const list = () => {
    if (!screen.root) throw new Error('there is no list');
    return screen.root;
  };
  return {
    state: () => getListFromState(store.getState(), { listType }),
    entries: () => getListFromState(store.getState(), { listType }).listItemInfos,
    /** Scrolls until these rows are visible. */
    async scrollToRows(first: number, last: number) {
      // The test environment has no layout, so offset and visible rows are both reported by hand
      // and must agree. A row counts as 100 high: row 25 is at 2500. `last` is inclusive, and the
      // index is counted from the start of the list, not of the slice.
      await fireEvent.scroll(list(), { nativeEvent: { contentOffset: { y: first * 100 } } });
      const viewableItems = list()
        .props.data.slice(first, last + 1)
        .map((item: unknown, index: number) => ({ item, index: first + index }));
      await fireEvent(list(), 'viewableItemsChanged', { viewableItems });
      await advanceTime(1000);
    },
    /** Scrolls a small distance from the top, without changing the visible rows. */
    async scrollSlightly(distance: number) {
      // The list is now a few pixels away from the top while row 0 is still the first visible one.
      await fireEvent.scroll(list(), { nativeEvent: { contentOffset: { y: distance } } });
      await advanceTime(1000);
    },
    async pull(delay = 1000) {
      // Calls the handler directly, so a pull gets through even while a refresh is running.
      await act(() => list().props.refreshControl.props.onRefresh());
      await advanceTime(delay);
    },
    // `createListRequestAction` can be passed in directly: for null nothing is dispatched, but the
    // time still passes.
    dispatch: async (action: Action | null) => {
      await act(() => action && store.dispatch(action));
      await advanceTime(1000);
    },
    async tapTab() {
      await act(() => handle.current?.scrollToTopAndRefresh());
      await advanceTime(1000);
    },
    // Leaving takes two steps, the route name in the store and `isActive`. `meanwhile` runs while
    // the list is inactive. On return only `isActive` changes back; the store keeps the visited
    // route name.
    async visitScreen(routeName: string, meanwhile = async () => {}) {
      const before = store.getState().navigation;
      const state = { ...before, currentRouteName: routeName };
      await act(() => store.dispatch(NavigationActions.navigationChanged(state)));
      await rerender(renderWith(false));
      await meanwhile();
      await rerender(renderWith(true));
      await advanceTime(1000);
    },
  };
}

// The columns after the list type are the rows to scroll to first, the offsets requested below the
// top, and those requested on return to it. Scrolling to row 25 loads 60 entries, and row 50 loads
// all 90. With 25 alone, the later scroll to row 50 therefore asks for offset 60, and this request
// goes before the retry.
test.each([
  ['is retried, but shown only at the top', 'articles', [25, 50], ['first'], []],
  [
    'is retried at the top, if the next page was requested first',
    'articles',
    [25],
    ['60'],
    ['first'],
  ],
  [
    'is shown immediately in a personal list',
    'personalArticles',
    [25, 50],
    ['first', '30', '60'],
    [],
  ],
])(
  'a refresh that fails while the user scrolls on %s',
  async (_, listType, before, requestedBelowTop, requestedAtTop) => {
    serve('早');
    const { scrollToRows, pull, entries } = await renderList(listType);
    for (const first of before) await scrollToRows(first, first + 3);
    loseConnection();
    await pull();
    await scrollToRows(50, 53);
    await advanceTime(5000);
    // Forgets the attempts that failed, so that the offsets below come from the 20 seconds with a
    // working server.
    server.requests = [];
    serve('晚');
    await advanceTime(20_000);
    expect(takeRequestedOffsets()).toEqual(requestedBelowTop);
    await scrollToRows(0, 3);
    // No request at the top means that the retried page was already waiting and is now shown. In
    // the personal list it had replaced the entries before, so pages 30 and 60 had to be loaded
    // again below it.
    expect(takeRequestedOffsets()).toEqual(requestedAtTop);
    expect(entries()[0]?.id).toBe('晚0');
  },
);

test('a rejected refresh is retried at the top, if the next page was requested first', async () => {
  serve('早');
  const { scrollToRows, pull, entries } = await renderList();
  await scrollToRows(25, 28);
  server.respond = () => ({ status: 500 });
  await pull();
  serve('晚');
  server.requests = [];
  await scrollToRows(50, 53);
  await scrollToRows(0, 3);
  // The order counts: the scroll to row 50 asks for the next page, and the return to the top then
  // repeats the refresh.
  expect([takeRequestedOffsets(), entries()[0]?.id]).toEqual([['60', 'first'], '晚0']);
});

test('a failed refresh is retried only once when the user returns from another tab', async () => {
  serve('早');
  const { scrollToRows, pull, visitScreen, entries } = await renderList();
  await scrollToRows(25, 28);
  loseConnection();
  await pull();
  serve('晚');
  await scrollToRows(50, 53);
  server.requests = [];
  // The return to the tab and the failed refresh are both reasons to load the first page, but they
  // must lead to one request.
  await visitScreen(BottomTabRoutes.Issue);
  expect([takeRequestedOffsets(), entries()[0]?.id]).toEqual([['first'], '晚0']);
});

test.each([
  ['the next page loads after it', [25], ['first', '60']],
  ['there is no next page', [25, 50], ['first']],
])(
  'a refresh that waits for the connection does not replace the entries below the top: %s',
  async (_, before, next) => {
    serve('早');
    const { scrollToRows, pull, dispatch, entries } = await renderList();
    for (const first of before) await scrollToRows(first, first + 3);
    await dispatch(NetworkStateActions.updateIsConnected(false));
    await pull();
    await scrollToRows(50, 53);
    server.requests = [];
    serve('晚');
    await dispatch(NetworkStateActions.updateIsConnected(true));
    // Entry 59 is the last one loaded before the pull, so its old id shows that the entries up to
    // there were kept. In the first case, 60 old entries and the page at offset 60 make 90; in the
    // second, all 90 were there before.
    expect([takeRequestedOffsets(), entries().length, entries()[59]?.id]).toEqual([
      next,
      90,
      '早59',
    ]);
    await scrollToRows(0, 3);
    // The refresh was answered below the top and its page kept back, so reaching the top shows it
    // without a new request.
    expect([takeRequestedOffsets(), entries()[0]?.id]).toEqual([[], '晚0']);
  },
);

const errorText = '网络连线问题，请稍后再试';

test('at the end of the list the error disappears on reconnect, and all entries stay', async () => {
  serve('早');
  const { scrollToRows, pull, entries } = await renderList();
  // Rows 25 and 50 load the second and third page, and rows 86 to 89 are the end of the list.
  for (const first of [25, 50, 86]) await scrollToRows(first, first + 3);
  server.respond = () => ({ status: 500 });
  await pull();
  await scrollToRows(86, 89);
  loseConnection();
  // Pressing the error text tries again. This attempt fails too, so the text must still be there;
  // `getByText` throws if it is not.
  await fireEvent.press(screen.getByText(errorText));
  await advanceTime(1000);
  screen.getByText(errorText);
  serve('晚');
  await advanceTime(20_000);
  expect(screen.queryByText(errorText)).toBeNull();
  expect([entries().length, entries()[0]?.id]).toEqual([90, '早0']);
});

test('the next page of a personal list loads on reconnect', async () => {
  serve('早');
  const { scrollToRows, pull, entries } = await renderList('personalArticles');
  loseConnection();
  await pull();
  await scrollToRows(26, 29);
  serve('晚');
  await advanceTime(20_000);
  // The refreshed first page and the page after it, 30 entries each.
  expect(entries()).toHaveLength(60);
});

test('an inactive list does not defer the refresh of another tab with the same list', async () => {
  serve('早');
  const { scrollToRows, visitScreen, dispatch, entries } = await renderList();
  for (const first of [25, 50]) await scrollToRows(first, first + 3);
  await visitScreen(BottomTabRoutes.Issue, async () => {
    await dispatch(NetworkStateActions.updateIsConnected(false));
    await dispatch(createListRequestAction({ listType: 'articles' }, null));
    // Reports rows far below the top while the list is inactive. This position must not hold back
    // the refresh that another tab has asked for.
    await scrollToRows(40, 43);
    serve('晚');
    await dispatch(NetworkStateActions.updateIsConnected(true));
    expect(entries()[0]?.id).toBe('晚0');
    loseConnection();
    // The same check for a refresh that first fails and is then retried within five seconds.
    await dispatch(createListRequestAction({ listType: 'articles' }, null));
    serve('夜');
    await advanceTime(5000);
    expect(entries()[0]?.id).toBe('夜0');
  });
});

test.each([
  ['is shown if the list is at the top again', [0, 3], ['first'], '晚0'],
  ['is deferred if the user scrolls on', [26, 29], ['first'], '早0'],
])('a slow response to a refresh %s', async (_, [first = 0, last = 0], wanted, top) => {
  serve('早');
  const { scrollToRows, pull, entries } = await renderList();
  await scrollToRows(25, 28);
  // Holds the response back until `resolve` is called, so that the scrolling happens while the
  // refresh is still open.
  const { promise, resolve } = Promise.withResolvers<void>();
  server.requests = [];
  server.respond = async () => {
    await promise;
    // One article and no next offset, so the refreshed list would end after a single entry.
    return { body: { items: [{ type: 1, data: { articleId: '晚0', title: '晚' } }] } };
  };
  await pull();
  await scrollToRows(25, 28);
  await scrollToRows(first, last);
  resolve();
  await advanceTime(1000);
  expect([takeRequestedOffsets(), entries()[0]?.id]).toEqual([wanted, top]);
});

test.each([
  ['the list scrolls to the top if the user stays there', 0, 1],
  ['the list does not scroll if the user has scrolled on', 7, 0],
])('after pull-to-refresh %s', async (_, firstVisible, times) => {
  serve('早');
  const { pull, scrollToRows } = await renderList();
  // The spy sits on the prototype because the list component owns the instance. It has to be
  // restored, or it would go on counting in later tests.
  const scrolls = jest.spyOn(FlatList.prototype, 'scrollToOffset');
  // Waits only as long as the server takes, not the default second, before the user scrolls.
  await pull(100);
  await scrollToRows(firstVisible, firstVisible + 3);
  expect(scrolls).toHaveBeenCalledTimes(times);
  scrolls.mockRestore();
});

test('pulling again during a refresh sends no request', async () => {
  serve('早');
  const { pull } = await renderList();
  const { promise, resolve } = Promise.withResolvers<void>();
  server.requests = [];
  server.respond = async () => {
    await promise;
    return { body: { items: [] } };
  };
  for (let pulls = 0; pulls < 5; pulls++) await pull();
  expect(takeRequestedOffsets()).toEqual(['first']);
  resolve();
  await advanceTime(1000);
  // Shows that the block ends with the response: a pull after it sends a request again.
  await pull();
  expect(takeRequestedOffsets()).toEqual(['first']);
});

test.each([
  ['below the top, until the list is at the top', [25, 12]],
  ['at the top, until the article is closed', []],
])('a refresh under an article is deferred if the list was %s', async (_, scrollSteps) => {
  serve('早');
  const { scrollToRows, visitScreen, dispatch, entries } = await renderList();
  // If `scrollSteps` is empty, the list stays at the top.
  for (const first of scrollSteps) await scrollToRows(first, first + 3);
  serve('晚');
  const refresh = () => dispatch(createListRequestAction({ listType: 'articles' }, null));
  // The refresh comes while the article covers the list, so the old entries must stay even if the
  // list is at the top.
  await visitScreen('ArticleDetail', async () => {
    await refresh();
    expect(entries()[0]?.id).toBe('早0');
  });
  await refresh();
  // After [25, 12] the list is still at row 12, so the second refresh has to wait as well. Without
  // scroll steps the list is at the top and shows it at once.
  expect(entries()[0]?.id).toBe(scrollSteps.length > 0 ? '早0' : '晚0');
  await scrollToRows(0, 3);
  expect(entries()[0]?.id).toBe('晚0');
});

test('a next page that is still loading is ignored when a refresh replaces the entries', async () => {
  serve('早');
  const { scrollToRows, dispatch, entries } = await renderList();
  // One row below the top is enough to keep the refresh waiting, and row 9 is far enough from the
  // end not to need the next page.
  await scrollToRows(9, 9);
  await dispatch(createListRequestAction({ listType: 'articles' }, null));
  const { promise, resolve } = Promise.withResolvers<void>();
  // Keeps the old handler under its own name; calling `server.respond` inside the new one would
  // call itself without end.
  const { respond } = server;
  server.respond = async (request) => {
    await promise;
    return respond(request);
  };
  await scrollToRows(26, 29);
  await scrollToRows(0, 3);
  resolve();
  await advanceTime(1000);
  // The request for the second page belongs to the replaced entries. If its late response were
  // appended, there would be 60.
  expect(entries()).toHaveLength(30);
});

test('a personal list reloads if the user is signed out while an article covers it', async () => {
  serve('早');
  const { visitScreen, dispatch, entries } = await renderList('personalArticles');
  server.requests = [];
  await visitScreen('ArticleDetail', () => dispatch(AuthActions.authLogout()));
  expect([takeRequestedOffsets(), entries().length]).toEqual([['first'], 30]);
});

test('after a sign-out under an article, a personal list shows the empty notice instead of an error', async () => {
  serve('早');
  const { visitScreen, dispatch } = await renderList('personalArticles');
  server.respond = () => ({ status: 401 });
  await visitScreen('ArticleDetail', () => dispatch(AuthActions.authLogout()));
  screen.getByText('找不到相关文章');
});

test('returning to a channel sends Reach events for its first articles, also below an ad', async () => {
  serve('早');
  const { scrollToRows, visitScreen, dispatch } = await renderList('belowAd');
  // The ad takes row 0, so rows 0 to 2 hold two articles, which is the number of events expected
  // below.
  await dispatch(adConfigWithFirstAd);
  await scrollToRows(0, 2);
  // The second round shows that the ids reported on the first return are forgotten again.
  for (const _ of ['first', 'second']) {
    trackEvent.mockClear();
    await visitScreen(BottomTabRoutes.Home);
    const reached = trackEvent.mock.calls.filter(([, action]) => action === EVT_ACTION.REACH);
    expect(reached).toHaveLength(2);
  }
});

test('Reach events are sent again on returning to a channel, but not on closing an article', async () => {
  serve('早');
  const { scrollToRows, visitScreen } = await renderList();
  await scrollToRows(0, 2);
  // Empties the call record, so a count covers the time since the previous one.
  const reached = () =>
    trackEvent.mock.calls.splice(0).filter(([, action]) => action === EVT_ACTION.REACH).length;
  expect(reached()).toBe(3);
  await visitScreen('ArticleDetail');
  expect(reached()).toBe(0);
  await visitScreen(BottomTabRoutes.Home);
  expect(reached()).toBe(3);
  await scrollToRows(20, 22);
  expect(reached()).toBe(3);
  // The list returns to the top after the tab change, so rows 20 to 22 are no longer visible.
  await visitScreen(BottomTabRoutes.Home);
  expect(reached()).toBe(0);
});

test('in random sequences of events, visible rows never change below the top, and the top shows the newest page', async () => {
  const params = { listType: 'articles' };
  // The seeds are fixed, so a run repeats the same ten sequences. A failed comparison contains
  // seed and step, which is enough to find the sequence again.
  for (let seed = 1; seed <= 10; seed++) {
    const random = createSeededRandom(seed);
    const runRandom = (moves: readonly (() => unknown)[]) => moves[random(moves.length)]?.();
    let newer = 0;
    let network: 'online' | 'offline' | 'rejects' = 'online';
    let responseGate = Promise.withResolvers<void>();
    // Reads the variable when called, so it opens the current gate even after `responseGate` has
    // been replaced.
    const releaseResponses = () => responseGate.resolve();
    releaseResponses();
    let emptyPages = 0;
    server.respond = async (request) => {
      // The network state is checked after the gate, so a request sent online can still fail if
      // the state changes before its release.
      await responseGate.promise;
      if (network === 'offline') throw new Error('connection lost');
      if (network === 'rejects') return { status: 500 };
      // The server sometimes returns an empty page, although more pages follow.
      emptyPages = random(4) === 0 && emptyPages < 3 ? emptyPages + 1 : 0;
      // The same offset comes back, so the list has to ask for this page again. After three empty
      // pages in a row the counter returns to 0 and a filled page follows.
      if (emptyPages > 0) return { body: { items: [], nextOffset: request.query.offset ?? 0 } };
      return { body: createPage('第', request, newer) };
    };
    const { state, entries, scrollToRows, scrollSlightly, pull, dispatch, tapTab, visitScreen } =
      await renderList();
    /** Index of the first visible entry. */
    let firstVisible = 0;
    const scrollToRow = async (to: number) => {
      // Keeps four rows visible: with 30 entries, a jump to 50 ends at row 26 and shows rows 26 to
      // 29. For fewer than four entries the outer `Math.max` keeps the index at 0.
      firstVisible = Math.max(0, Math.min(to, entries().length - 4));
      await scrollToRows(firstVisible, firstVisible + 3);
    };
    const events = [
      () => advanceTime(5000),
      () => {
        newer += random(4);
      },
      () => {
        network = (['online', 'online', 'offline', 'rejects'] as const)[random(4)] ?? 'online';
      },
      () => {
        // Opens the old gate before a new, closed one takes its place. In the other order,
        // requests waiting at the old gate would hang forever.
        releaseResponses();
        responseGate = Promise.withResolvers();
      },
      async () => {
        releaseResponses();
        await advanceTime(1000);
      },
    ];
    const triggerEventsElsewhere = async () => {
      // The article page and other tabs also request pages of this list. Simulate their requests.
      const requestNextPage = () => {
        // A next page is requested only if nothing is loading and the list has not ended.
        const { fetching, nextOffset } = state();
        return (
          !fetching && nextOffset !== null && dispatch(createListRequestAction(params, nextOffset))
        );
      };
      const others = [() => dispatch(createListRequestAction(params, null)), requestNextPage];
      for (let steps = random(4); steps > 0; steps--) await runRandom([...events, ...others]);
    };
    const openArticle = () => visitScreen('ArticleDetail', triggerEventsElsewhere);
    const restartList = async (how: () => Promise<void>) => {
      // The list goes to the top by itself here, so the expected position is set first. The scroll
      // afterwards reports the matching rows, which the test environment does not do.
      firstVisible = 0;
      await how();
      await scrollToRow(0);
    };
    // Scrolling down is listed twice to make it more likely than scrolling up, so that the
    // sequences also reach later pages.
    const moves = [
      () => scrollToRow(firstVisible + random(30)),
      () => scrollToRow(firstVisible + random(30)),
      () => scrollToRow(firstVisible - random(40)),
      () => scrollToRow(0),
      () => firstVisible === 0 && pull(),
      () => firstVisible === 0 && scrollSlightly(random(Metrics.vxHeaderHeight)),
      () => restartList(tapTab),
      () => restartList(() => visitScreen(BottomTabRoutes.Issue, triggerEventsElsewhere)),
    ];
    for (let step = 0; step < 40; step++) {
      const when = `seed ${seed}, step ${step}`;
      await runRandom(moves);
      // Taken after the user's move and before the event: a move may change the entries, an event
      // may not. It covers the rows above the visible ones too, since a change there would shift
      // the visible rows.
      const before = entries().slice(0, firstVisible + 4);
      await runRandom([...events, openArticle]);
      if (firstVisible > 0)
        expect([when, entries().slice(0, firstVisible + 4)]).toEqual([when, before]);
      else expect([when, state().pendingFirstPage]).toEqual([when, null]);
      // Cuts off the edition sign: "第12" becomes 12 and "第-3" becomes -3.
      const numbers = entries().map(({ id }) => Number(id.slice(1)));
      const [first = 0] = numbers;
      // The numbers must rise by one from the first, for example -3, -2, -1, 0. A duplicate or a
      // gap between pages breaks this; an empty list passes.
      expect([when, numbers]).toEqual([when, numbers.map((_, at) => first + at)]);
    }
    network = 'online';
    releaseResponses();
    // Wait 20 minutes for the next automatic retry. The delay between retries grows to up to 10 minutes.
    await advanceTime(1_200_000);
    // Moves away from the end and back to it, so that reaching the end counts again. Several
    // rounds are needed because one may load just one page.
    for (let pages = 0; pages < 4; pages++) {
      // Rejected requests are retried when the user reaches the end again.
      await scrollToRow(firstVisible - 5);
      await scrollToRow(entries().length);
    }
    const end = [entries().at(-1)?.id, screen.queryAllByText(errorText).length];
    expect([seed, ...end]).toEqual([seed, '第89', 0]);
    await scrollToRow(0);
    await pull();
    // The newest article has the lowest number: with five new articles it is "第-5". With none, -0
    // is written as "0", so the id is "第0".
    expect(entries()[0]?.id).toBe(`第${-newer}`);
    // Removes this seed's list before the next one is rendered with a store of its own.
    await screen.unmount();
  }
  // The test takes a few seconds, but much longer on a busy machine.
}, 180_000);
