/*
 * Checks which open stories `getShortCutInfo` finds and counts, using plain state objects that
 * `createState` builds from strings instead of mounted navigators.
 */
import { getShortCutInfo, removeScreensAbove } from './shortCut';
import type { NavigatorRoutes } from './state';

/** Creates a stack from route names, listed from bottom to top. `ArticleDetail:7` shows article 7. */
function createState(names: string): NavigatorRoutes {
  const routes = names.split(' ').map((name, at) => {
    const [routeName = '', articleId] = name.split(':');
    return { key: `${at}`, routeName, params: articleId ? { articleId } : undefined };
  });
  // The inner `index` can stay 0: `getShortCutInfo` takes the last of these routes as the top
  // screen and reads only the outer `index`.
  return { index: 0, routes: [{ key: 'MainApp', routeName: 'MainApp', routes, index: 0 }] };
}

// The level is the number of counted screens, listing included, minus 1. `PhotoStoryV2:7` on
// `ArticleDetail:7` counts as one story, so 2 - 1 = 1; on an article without that ID both count,
// so 3 - 1 = 2.
test.each([
  ['Main', 'Main', false, 0],
  ['Main ArticleDetail', 'ArticleDetail Main', true, 1],
  ['Main ArticleDetail ArticleDetail', 'ArticleDetail ArticleDetail Main', true, 2],
  ['Main IssueDetail ArticleDetail', 'ArticleDetail IssueDetail Main', true, 1],
  ['Main Bookmark ArticleDetail', 'ArticleDetail Bookmark', true, 1],
  ['Main ArticleDetail:7 PhotoStoryV2:7', 'PhotoStoryV2 ArticleDetail Main', true, 1],
  ['Main ArticleDetail PhotoStoryV2:7', 'PhotoStoryV2 ArticleDetail Main', true, 2],
  ['Main ArticleDetail ArticleDetailPhotoStoryV2', 'ArticleDetailPhotoStoryV2', false, 0],
  ['VideoDetail PhotoStory VxGuestDetail', 'VxGuestDetail PhotoStory VideoDetail', true, 1],
])('the back stack of %s is %s', (open, expected, isShowShortCut, level) => {
  const { backStack, ...rest } = getShortCutInfo(createState(open));
  expect(backStack.map(({ routeName }) => routeName).join(' ')).toBe(expected);
  expect(rest).toEqual({ isShowShortCut, level });
});

test('screens above an article do not change its back stack', () => {
  const { routes } = createState('Main ArticleDetail Search ArticleDetail');
  const sheet = { key: 'sheet', routeName: 'ChangeFontScale' };
  // Index 1 selects the sheet. Cutting at key `1`, the lower article, must drop the sheet as well
  // as the two screens above the article.
  const article = removeScreensAbove({ routes: [...routes, sheet], index: 1 }, '1');
  expect(getShortCutInfo(article)).toEqual(getShortCutInfo(createState('Main ArticleDetail')));
});

test('a screen that covers the whole app has no back stack', () => {
  const state = { index: 0, routes: [{ key: 'Auth', routeName: 'Auth' }] };
  // Without nested routes nothing is counted, so the level is 0 - 1.
  expect(getShortCutInfo(state)).toEqual({ isShowShortCut: false, backStack: [], level: -1 });
});
