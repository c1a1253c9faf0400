import { getShortCutInfo, withoutScreensAbove } from './shortCut';
import type { NavigatorRoutes } from './state';

/** Routes from the bottom up; "ArticleDetail:7" shows the article 7. */
function stackOf(names: string): NavigatorRoutes {
  const routes = names.split(' ').map((name, at) => {
    const [routeName = '', articleId] = name.split(':');
    return { key: `${at}`, routeName, params: articleId ? { articleId } : undefined };
  });
  return { index: 0, routes: [{ key: 'MainApp', routeName: 'MainApp', routes, index: 0 }] };
}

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
])('from %s the way back is %s', (open, way, isShowShortCut, level) => {
  const { backStack, ...rest } = getShortCutInfo(stackOf(open));
  expect(backStack.map(({ routeName }) => routeName).join(' ')).toBe(way);
  expect(rest).toEqual({ isShowShortCut, level });
});

test('what has come to lie over a page changes nothing for it', () => {
  const { routes } = stackOf('Main ArticleDetail Search ArticleDetail');
  const sheet = { key: 'sheet', routeName: 'ChangeFontScale' };
  const article = withoutScreensAbove({ routes: [...routes, sheet], index: 1 }, '1');
  expect(getShortCutInfo(article)).toEqual(getShortCutInfo(stackOf('Main ArticleDetail')));
});

test('there is no way back from what lies over the whole app', () => {
  const state = { index: 0, routes: [{ key: 'Auth', routeName: 'Auth' }] };
  expect(getShortCutInfo(state)).toEqual({ isShowShortCut: false, backStack: [], level: -1 });
});
