import { readArticle } from '@/News';
import { readArticleDetail } from './ArticleDetail';
import { continuePages, openPages, type PageArticle } from './articlePages';
import { isFetchNeeded } from './useArticleLoading';

const articles = (ids: string) =>
  [...ids].map((articleId) => readArticle({ articleId, title: `第${articleId}篇` }));
const idsOf = (pages: readonly PageArticle[]) => pages.map(({ articleId }) => articleId).join('');

test.each([
  ['the tapped article, where the list says', 'abc', { articleId: 'b', itemIndex: 1 }, 'abc', 1],
  [
    'the tapped article, though posts were counted',
    'abc',
    { articleId: 'b', itemIndex: 2 },
    'abc',
    1,
  ],
  ['the one in that place, when none is named', 'abc', { itemIndex: 2 }, 'abc', 2],
  ['the first one, when the place is beyond the end', 'abc', { itemIndex: 9 }, 'abc', 0],
  ['one that the list has lost, alone', 'abc', { articleId: 7 }, '7', 0],
  ['one without a list', '', { articleId: 7 }, '7', 0],
  ['an article once, though the list holds it twice', 'abca', { articleId: 'c' }, 'abc', 2],
])('opens %s', (_, listed, opened, ids, first) => {
  const found = openPages(articles(listed), opened);
  expect([idsOf(found.pages), found.first]).toEqual([ids, first]);
});

test.each([
  ['grows', 'abcde', 'abcde'],
  ['is emptied', '', 'abc'],
  ['begins anew with other news', 'xya', 'abc'],
  ['begins anew and comes to the last page again', 'xabcad', 'abcd'],
])('a list that %s takes no page away', (_, listed, expected) => {
  const { pages } = openPages(articles('abc'), {});
  expect(idsOf(continuePages(pages, articles(listed)))).toBe(expected);
});

const held = (language: string) => ({
  ...readArticleDetail({ articleId: 7, blocks: [] }),
  commentUrl: '',
  language,
});
test.each([
  ['is not there yet', undefined, false, true],
  ['is there', held('zh-Hans'), false, false],
  ['is there in the other script', held('zh-Hant-TW'), false, true],
  ['is there, but a link speaks of it', held('zh-Hans'), true, true],
])('an article that %s', (_, stored, isFromLink, expected) => {
  expect(isFetchNeeded(stored, { language: 'zh-Hans', isFromLink })).toBe(expected);
});
