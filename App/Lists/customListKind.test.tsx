/*
 * Checks that a feature can add its own kinds of lists and rows without a change to the list code.
 * A small recipe feature registers a list kind with a fetcher and a parser, and a row kind with a
 * card, a destination and tracking data. The tests render a real `NewsList` against a fake server
 * and move the time by hand. They cover paging, taps, tracking and the automatic retry after a
 * lost connection.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Pressable, Text } from 'react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { defineClient, get } from '@/Backend/client';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { fields, id, list, number, text } from '@/Backend/parsers';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { type Feature, navigation } from '@/Navigation/feature';
import { settings } from '@/Settings/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { lists } from './feature';
import {
  createListRequestAction,
  getListFromState,
  type ListKind,
  listKinds,
  NewsList,
  type RowKind,
  type RowProps,
  rowKinds,
} from './index';
import { createListPage } from './listKinds';

type Recipe = { dish: string };

/**
 * Declaration merging makes `recipe` a known entry type, so that `entry.data.dish` is typed in the
 * row below.
 */
declare module '@/News/entries' {
  interface EntryData {
    recipe: Recipe;
  }
}

const kitchen = defineClient(
  { baseUrl: 'TRACK_BASE_URL' },
  { getRecipes: (page: string | null) => get('recipes', { params: { page } }) },
).create();
/**
 * The first test sends `page` as a string such as '1', the second as a number. Both have to arrive
 * as a number, because the next offset is calculated from it.
 */
const parseRecipes = fields({ recipes: list(fields({ id, dish: text })), page: number });

function RecipeRow({ entry, index, list: { onPress } }: RowProps<'recipe'>) {
  return (
    <Pressable onPress={() => onPress(entry, index, 'Text', 'NormalImage')}>
      <Text>{entry.data.dish}</Text>
    </Pressable>
  );
}

const recipeRow: RowKind<'recipe'> = {
  Card: RecipeRow,
  getDestination: ({ id }) => ['WebView', { url: `https://recipes.example/${id}` }],
  getTrackedIds: ({ id }) => ({ articleId: id }),
  getShareContent: ({ data }) => ({ url: '', message: data.dish }),
};

const recipeList: ListKind = {
  // The offset is null for the first page. The request then has no `page` parameter, which the
  // tests use to recognize a refresh.
  getPageFetcher: () => (offset) => kitchen.getRecipes(offset),
  parsePage: (response) => {
    const { recipes, page } = parseRecipes(response);
    const items = recipes.map(({ id, dish }) => ({ type: 'recipe', id, data: { dish } }) as const);
    // The total is fixed at two pages: page 1 leads to the offset '2', page 2 to null, which ends
    // the list.
    return createListPage(items, page, 2);
  },
  getAdConfigKey: null,
  trackingConfig: { category: 'Recipes', idField: 'itemId' },
};

/** Everything that a feature registers for its own kinds of lists and rows. */
function registerRecipes(): Feature {
  listKinds.add('recipes', recipeList);
  listKinds.add('personalRecipes', { ...recipeList, isPersonal: true });
  rowKinds.add('recipe', recipeRow);
  return {};
}
/**
 * Runs while the module loads, so both list kinds and the row kind are registered before a test
 * starts the app.
 */
const recipes = registerRecipes();

/**
 * Fake timers have to be on before the app starts, so that `advanceTime` controls the delays. The
 * route context stands in for a navigator, as the list is rendered without a screen.
 */
async function renderList(listType: string) {
  jest.useFakeTimers();
  const others = pickSlices(backend, components, i18n, navigation, account, settings);
  const app = await startApp(recipes, lists, others);
  const { actions, ...store } = app;
  await render(
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Here', name: 'Here', params: undefined }}>
        <NewsList listType={listType} isActive />
      </NavigationRouteContext>
    </Provider>,
  );
  // The list requests its first page by itself. This gives the request time to finish before a
  // test looks at the rows.
  await advanceTime(1000);
  return app;
}

const advanceTime = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

test('a custom list loads its pages, renders its rows, tracks taps and opens entries', async () => {
  // The server echoes the requested page as ID and dish. The second recipe has an empty ID and
  // must not become a row.
  const server = createFakeServer(({ query: { page = '1' } }) => ({
    body: { recipes: [{ id: page, dish: `第${page}道` }, { id: '' }], page },
  }));
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue(undefined);
  const { actions } = await renderList('recipes');
  // The first page is short, so the next one loads automatically.
  expect(screen.getAllByText(/^第/).map(({ props }) => props.children)).toEqual(['第1道', '第2道']);
  expect(server.requests.map(({ path, query }) => [path, query.page])).toEqual([
    ['recipes', undefined],
    ['recipes', '2'],
  ]);

  await fireEvent.press(screen.getByText('第2道'));
  await advanceTime(1000);
  expect(actions.at(-1)).toMatchObject({
    routeName: 'WebView',
    params: { url: 'https://recipes.example/2' },
  });
  expect(trackEvent).toHaveBeenLastCalledWith(
    'Recipesv2',
    'TapArticleLeftImage_Text',
    expect.objectContaining({ ga: expect.stringContaining('/2/1/') }),
  );
});

// The last column is the next offset after the failed refresh. Page 1 of 2 keeps '2' and page 2
// has none. A personal list is expected to have none either, although it was on page 1.
test.each([
  ['a list with more pages', 'recipes', 1, '2'],
  ['a complete list', 'recipes', 2, null],
  ['a personal list with more pages', 'personalRecipes', 1, null],
])(
  'after a connection error, a refresh is retried as a refresh: %s',
  async (_, listType, page, next) => {
    // Thirty rows make the page long enough that the next one does not load automatically, which
    // would change the offset that is checked below.
    const serve = (dish: string) => () => ({
      body: { recipes: Array.from({ length: 30 }, (_, at) => ({ id: `${at}`, dish })), page },
    });
    const server = createFakeServer(serve('昨天'));
    const { dispatchAndFlush, getState } = await renderList(listType);
    server.respond = () => Promise.reject(new Error('connection lost'));
    await act(() => dispatchAndFlush(createListRequestAction({ listType }, null)));
    await advanceTime(1000);
    expect(screen.getAllByText('昨天')).not.toHaveLength(0);
    expect(getListFromState(getState(), { listType }).nextOffset).toBe(next);

    // Only requests from here on count. Exactly one without `page` shows that the retry starts
    // again at the first page and does not continue with page 2.
    server.requests = [];
    server.respond = serve('今天');
    await advanceTime(5000);
    expect(server.requests.map(({ query }) => query.page)).toEqual([undefined]);
    expect(screen.getAllByText('今天')).not.toHaveLength(0);
  },
);
