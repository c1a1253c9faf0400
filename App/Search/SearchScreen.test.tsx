/*
 * Tests the search screen as a user meets it: a link opens it, a fake server answers, and the
 * tests look at requests, navigation and analytics. `openLink` starts the store, renders the
 * screen and returns helpers that tap a result, report which results are visible, and read what
 * was tracked or requested. The helpers work on fake timers, which `beforeEach` installs, and each
 * one advances the clock so that pending work finishes before the test checks it.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { Session } from '@/Account/Member/SessionRedux';
import { Tracker } from '@/Analytics/Tracker';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { toNavigationState } from '@/Navigation/state';
import { pickSlices, startApp } from '@/Store/startApp';
import { search } from './feature';
import { SearchScreen } from './SearchScreen';

const server = createFakeServer();

async function openLink(keywords: string, items: object[], nextOffset?: number) {
  // Every item is wrapped in `data`, the shape that the page parser expects. Without `nextOffset`,
  // the response describes the last page.
  server.respond = () => ({ body: { items: items.map((data) => ({ id: 0, data })), nextOffset } });
  server.requests = [];
  const tracked = jest.spyOn(Tracker, 'trackEvent').mockClear();
  const others = pickSlices(backend, components, navigation, { slices: [Session] });
  const { actions, ...store } = await startApp(search, others);
  // The route key must equal the one in `NavigationRouteContext` below. Tracking compares the two
  // to decide whether this screen is the current one.
  const state = toNavigationState({ routes: [{ key: 'Search-1', name: 'Search' }] });
  store.dispatch(NavigationActions.navigationChanged(state));
  await render(
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Search-1', name: 'Search', params: { keywords } }}>
        <SearchScreen />
      </NavigationRouteContext>
    </Provider>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  const tap = async (testId: string) => {
    await fireEvent.press(screen.getByTestId(testId));
    await act(() => jest.advanceTimersByTimeAsync(1000));
    // The last recorded action is the navigation that the tap caused. Without its type, only the
    // route name and params remain to compare.
    const { type, ...destination } = actions.at(-1) ?? { type: '' };
    const [category, action, payload] = tracked.mock.calls.at(-1) ?? [];
    // Comparing JSON text makes the order of the fields part of the test, which `toEqual` on
    // objects would ignore.
    return { destination, report: [category, action, JSON.stringify(payload?.piwik)] };
  };
  const see = async (...positions: number[]) => {
    // Finds the list by its handler, since the event has to reach the component that has
    // `onViewableItemsChanged`.
    const [list] = screen.root?.queryAll(({ props }) => props.onViewableItemsChanged) ?? [];
    if (!list) throw new Error('there is no list');
    const viewableItems = positions.map((index) => ({ index }));
    await fireEvent(list, 'viewableItemsChanged', { viewableItems });
    await act(() => jest.advanceTimersByTimeAsync(1000));
  };
  const reached = () =>
    tracked.mock.calls.flatMap(([, action, payload]) =>
      action === 'Reach' ? JSON.stringify(payload?.piwik) : [],
    );
  return { tap, see, reached, asked: () => server.requests.map(({ query }) => query.query) };
}

beforeEach(async () => {
  await AsyncStorage.clear();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

// `decodeURI` restores the Chinese characters but leaves `%2F` and `%26`, because they encode
// reserved characters. `100%` isn't valid encoding, so the term stays as it is.
test.each([
  ['台风', '台风'],
  [encodeURIComponent('台风/A&B'), '台风%2FA%26B'],
  ['100%', '100%'],
])('a link with "%s" searches for "%s"', async (keywords, term) => {
  const { asked } = await openLink(keywords, []);
  // Comparing the whole list also checks that opening the screen sends one request, although both
  // the opening effect and the focus effect can send one.
  expect(asked()).toEqual([term]);
  expect(screen.getByTestId('searchResult-searchBar-input').props.value).toBe(term);
});

const complete = { articleId: 7, title: '灯塔', mainCategory: '中国', publishTime: 1_700_000_000 };

// An article needs both a category and a time to open in `ArticleDetail`. If either is missing,
// its web page opens instead. A null category is reported as an empty string.
test.each([
  [
    'an article',
    complete,
    { routeName: 'ArticleDetail', params: { articleId: '7', isSingleArticle: true } },
    '"中国"',
  ],
  [
    'an entry without a channel',
    { ...complete, mainCategory: null },
    { routeName: 'WebView', params: { url: expect.stringMatching(/^http.*\/article\/7$/) } },
    '""',
  ],
  [
    'an entry without a time',
    { ...complete, publishTime: 0 },
    { routeName: 'WebView', params: { url: expect.stringMatching(/^http.*\/article\/7$/) } },
    '"中国"',
  ],
])('a tap opens %s and is tracked', async (_, article, destination, category) => {
  const { tap } = await openLink('海', [article]);
  expect(await tap('searchResult-articleTitle0-image')).toEqual({
    destination,
    report: [
      'SearchArticleList',
      'TapArticleLeftImage_Image',
      `{"searchKeyword":"海","article_id":"7","categoryName":${category},"accound_id":null,"itemPosition":"0","bucket_id":"00000"}`,
    ],
  });
});

test('visible results are tracked, and a page that failed is requested again at the end of the list', async () => {
  const { see, reached, asked } = await openLink(
    '海',
    [complete, { ...complete, articleId: 8 }],
    3,
  );
  const before = asked().length;
  server.respond = () => ({ status: 500 });
  await see(0, 1);
  expect(asked()).toHaveLength(before + 6);
  await see(0, 1);
  await see(0);
  // Neither an unchanged set of visible items nor the last item leaving the view sends a request.
  // The last item has to come into view again.
  expect(asked()).toHaveLength(before + 6);
  await see(0, 1);
  expect(asked()).toHaveLength(before + 12);
  const report = (itemId: number, position: number) =>
    `{"categoryName":"中国","itemId":"${itemId}","itemPosition":"${position}","bucketId":"00000"}`;
  // Article 7 stayed visible throughout, so it is reported once. Article 8 left and came back, so
  // it is reported twice.
  expect(reached()).toEqual([report(7, 0), report(8, 1), report(8, 1)]);
});
