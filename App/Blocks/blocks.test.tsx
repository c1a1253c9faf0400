/*
 * Tests the path from raw API data to the rendered block. `show` parses the data with
 * `list(parseBlock)`, renders the result inside a Redux store and a block context, and returns
 * records of what the blocks did. The tests then check the screen, the dispatched actions, the
 * links reported to the host, or the props given to the mocked `WebPage`.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { combineReducers, createStore } from 'redux';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { list } from '@/Backend/parsers';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { WebPage } from '@/Platform/WebPage/webPage';
import { UserSetting, UserSettingActions } from '@/Settings/UserSettingRedux';
import type { Action } from '@/Store/action';
import { Metrics } from '@/Themes/Metrics';
import { BlockContextProvider } from './BlockContext';
import { parseBlock } from './blockKinds';
import { ContentBlock } from './ContentBlock';

// Selects the Android branches of the code, which the last test relies on.
jest.mock('@/Platform/os', () => ({ os: 'android' }));
// Renders nothing, but records its props, so that a test can inspect the page's source without a
// real WebView.
jest.mock('@/Platform/WebPage/webPage', () => ({ WebPage: jest.fn(() => null) }));

/**
 * Values that `parseBlock` rejects are dropped by `list`, so a test can send invalid data without
 * an exception.
 */
async function show(...sent: unknown[]) {
  const opened: Action[] = [];
  const reducers = { userSetting: UserSetting.reducer, networkState: NetworkState.reducer };
  const store = createStore(combineReducers(reducers));
  // Records each action before forwarding it to the store. Components get this function through
  // the `Provider`, so `opened` also contains actions that neither reducer handles, such as
  // navigation.
  const dispatch: typeof store.dispatch = (action) => {
    opened.push(action);
    return store.dispatch(action);
  };
  const openedLinks: string[] = [];
  const host = { articleId: '7', onLink: (link: string) => openedLinks.push(link) };
  await render(
    <Provider store={{ ...store, dispatch }}>
      <BlockContextProvider value={host}>
        {list(parseBlock)(sent).map((block, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the order never changes
          <ContentBlock key={at} block={block} />
        ))}
      </BlockContextProvider>
    </Provider>,
  );
  return { dispatch, opened, openedLinks };
}

const createImage = (mediaId: number) => ({
  mediaId,
  cdnUrl: `https://cdn.example/${mediaId}.webp`,
});
/**
 * Styles can be nested arrays. Flattening and merging them in order lets the last font size win,
 * as in React Native.
 */
const getFontSize = (text: string) =>
  Object.assign({}, ...[screen.getByText(text).props.style].flat(9)).fontSize;

test('unknown, invalid and empty blocks render nothing', async () => {
  // Some values fail to parse, others parse but render null, such as the code block that has HTML
  // but no image. "toString" exists on every object's prototype, so it checks that only own keys
  // of the block table count as types.
  await show(
    ...[
      null,
      {},
      { blockType: 'music' },
      { blockType: 'toString' },
      { blockType: 'map', latitude: '' },
    ],
    ...[{ blockType: 'quote', author: '纪伯' }, { blockType: 'gallery' }, { blockType: 'table' }],
    ...[
      { blockType: 'code', htmlString: '<b>' },
      { blockType: 'summary', summary: ['', ''] },
    ],
    { blockType: 'motiongraphic', image: { caption: '晨雾' } },
    { blockType: 'text', htmlTokens: null },
    ...['', [], {}, { mediaId: 0 }].map((image) => ({ blockType: 'imgtxt', image })),
  );
  expect(screen.toJSON()).toBeNull();
});

test('the page is notified before a link opens; the text follows the text size setting', async () => {
  const link = 'https://vornix.example/article/1010';
  const { dispatch, opened, openedLinks } = await show(
    { blockType: 'text', htmlTokens: [[{ type: 'boldLink', content: '步道', link }]] },
    { blockType: 'related', articles: [{ data: { title: '灯塔', publishUrl: link } }] },
  );
  await fireEvent.press(screen.getByText('步道'));
  await fireEvent.press(screen.getByText('灯塔'));
  expect(openedLinks).toEqual([link, link]);
  // Compare before the text size changes below, because `dispatch` records that action in `opened`
  // too.
  expect(opened).toEqual([link, link].map(NavigationActions.navigateToDeeplinkScreen));

  // 18 is the default size, the second of five. Scale 4 selects the last one, 28.
  expect(getFontSize('步道')).toBe(18);
  await act(() => dispatch(UserSettingActions.updateFontScale(4)));
  expect([getFontSize('步道'), getFontSize('灯塔')]).toEqual([28, 28]);
});

test.each([
  [2, ['half', 'half'], null],
  [3, ['full', 'half', 'half'], null],
  [5, ['half', 'half', 'third', 'third', 'third'], null],
  [12, ['half', 'half', 'third', 'third', 'third'], '+7'],
])('a gallery of %i images', async (count, tiles, more) => {
  await show({
    blockType: 'gallery',
    images: Array.from({ length: count }, (_, at) => createImage(at + 1)),
  });
  const width = Metrics.screenWidth - 30;
  // Tiles in a row are 3 points apart. With a width of 720, a half is (720 - 3) / 2 = 358.5 and a
  // third is (720 - 6) / 3 = 238.
  const widths = { full: width, half: (width - 3) / 2, third: (width - 6) / 3 };
  // Translates each image's width back to its name. An unexpected width becomes undefined and
  // fails the comparison.
  const shown = screen.getAllByRole('img').map(({ props }) => {
    const style = Object.assign({}, ...[props.style].flat(9));
    return Object.entries(widths).find(([, one]) => one === style.width)?.[0];
  });
  expect(shown).toEqual(tiles);
  // Of 12 images, five have a tile, so the counter shows the other 7. The text's children are an
  // array and have to be joined first.
  expect(screen.queryByText(/^\+/)?.props.children.join('') ?? null).toBe(more);
});

test('embedded HTML has a URL, as YouTube requires, but not one that may use the camera', async () => {
  await show({ blockType: 'table', htmlString: '<iframe src="https://www.youtube.com/embed/1">' });
  await waitFor(() => expect(WebPage).toHaveBeenCalled());
  // The defaults keep the destructuring from throwing if there was no call. `source` is then
  // undefined and the checks below fail.
  const [{ source } = {}] = jest.mocked(WebPage).mock.lastCall ?? [];
  expect(source).toMatchObject({ baseUrl: expect.stringMatching(/^http:/) });
  // On Android, a script in the page pauses the videos when the app is in the background.
  expect(source).toMatchObject({
    html: expect.stringMatching(/embed\/1\?enablejsapi=1.*visibilitychange/s),
  });
});
