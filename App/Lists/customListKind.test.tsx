import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Pressable, Text } from 'react-native';
import { Provider } from 'react-redux';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { defineClient, get } from '@/Backend/client';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { fields, id, list, number, text } from '@/Backend/parsers';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { type Feature, navigation } from '@/Navigation/feature';
import { settings } from '@/Settings/feature';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { lists } from './feature';
import {
  getItemsAction,
  getListFromState,
  type ListKind,
  listKinds,
  NewsList,
  type RowKind,
  type RowProps,
  rowKinds,
} from './index';
import { toNumberedPage } from './listKinds';

type Recipe = { dish: string };

declare module '@/News/entries' {
  interface EntryData {
    recipe: Recipe;
  }
}

const kitchen = defineClient(
  { baseUrl: 'TRACK_BASE_URL' },
  { getRecipes: (page: string | null) => get('recipes', { params: { page } }) },
).create();
const readRecipes = fields({ recipes: list(fields({ id, dish: text })), page: number });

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
  getPageRequest: () => (offset) => kitchen.getRecipes(offset),
  parsePage: (answer) => {
    const { recipes, page } = readRecipes(answer);
    const items = recipes.map(({ id, dish }) => ({ type: 'recipe', id, data: { dish } }) as const);
    return toNumberedPage(items, page, 2);
  },
  getAdConfigKey: null,
  trackingConfig: { category: 'Recipes', idField: 'itemId' },
};

/** All that a feature writes for kinds of lists and rows of its own. */
function plugIn(): Feature {
  listKinds.add('recipes', recipeList);
  listKinds.add('ownRecipes', { ...recipeList, isPersonal: true });
  rowKinds.add('recipe', recipeRow);
  return {};
}
const recipes = plugIn();

async function show(listType: string) {
  jest.useFakeTimers();
  const others = withSlicesOnly(backend, components, i18n, navigation, account, settings);
  const app = await startApp(recipes, lists, others);
  const { actions, ...store } = app;
  await render(
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'Here', name: 'Here', params: undefined }}>
        <NewsList listType={listType} isActive />
      </NavigationRouteContext>
    </Provider>,
  );
  await pass(1000);
  return app;
}

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

test('a kind of list that a feature brings loads, pages, shows its rows, reports and opens them', async () => {
  const server = fakeServer(({ query: { page = '1' } }) => ({
    body: { recipes: [{ id: page, dish: `第${page}道` }, { id: '' }], page },
  }));
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue(undefined);
  const { actions } = await show('recipes');
  // The first page is short: the next one follows by itself.
  expect(screen.getAllByText(/^第/).map(({ props }) => props.children)).toEqual(['第1道', '第2道']);
  expect(server.requests.map(({ path, query }) => [path, query.page])).toEqual([
    ['recipes', undefined],
    ['recipes', '2'],
  ]);

  await fireEvent.press(screen.getByText('第2道'));
  await pass(1000);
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

test.each([
  ['a list with more pages', 'recipes', 1, '2'],
  ['a whole list', 'recipes', 2, null],
  ["the reader's own list, whose next page waits", 'ownRecipes', 1, null],
])(
  'a refresh that broke off is asked for again as a refresh: %s',
  async (_, listType, page, next) => {
    const serve = (dish: string) => () => ({
      body: { recipes: Array.from({ length: 30 }, (_, at) => ({ id: `${at}`, dish })), page },
    });
    const server = fakeServer(serve('昨天'));
    const { begin, getState } = await show(listType);
    server.respond = () => Promise.reject(new Error('in a tunnel'));
    await act(() => begin(getItemsAction({ listType }, null)));
    await pass(1000);
    expect(screen.getAllByText('昨天')).not.toHaveLength(0);
    expect(getListFromState(getState(), { listType }).nextOffset).toBe(next);

    server.requests = [];
    server.respond = serve('今天');
    await pass(5000);
    expect(server.requests.map(({ query }) => query.page)).toEqual([undefined]);
    expect(screen.getAllByText('今天')).not.toHaveLength(0);
  },
);
