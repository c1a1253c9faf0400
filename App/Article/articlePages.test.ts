import { parseArticle } from '@/News';
import { parseArticleDetail } from './ArticleDetail';
import { getArticlePages, getOpenedArticleId } from './articlePages';
import { shouldFetchArticle } from './useArticleLoading';

const articles = (ids: string) =>
  [...ids].map((articleId) => parseArticle({ articleId, title: `第${articleId}篇` }));

test.each([
  ['the tapped article, where the list says', 'abc', { articleId: 'b', itemIndex: 1 }, 'abc', 'b'],
  [
    'the tapped article, though posts were counted',
    'abc',
    { articleId: 'b', itemIndex: 2 },
    'abc',
    'b',
  ],
  ['the one in that place, when none is named', 'abc', { itemIndex: 2 }, 'abc', 'c'],
  ['the first one, when the place is beyond the end', 'abc', { itemIndex: 9 }, 'abc', 'a'],
  ['one that the list has lost, before the others', 'abc', { articleId: 7 }, '7abc', '7'],
  ['one without a list', '', { articleId: 7 }, '7', '7'],
])('opens %s', (_, ids, params, expected, first) => {
  const listed = articles(ids);
  const opened = getOpenedArticleId(listed, params);
  expect(opened).toBe(first);
  expect(
    getArticlePages(listed, opened)
      .map(({ articleId }) => articleId)
      .join(''),
  ).toBe(expected);
});

const detail = (language: string) => ({
  ...parseArticleDetail({ articleId: 7, blocks: [] }),
  language,
});
test.each([
  ['is not there yet', undefined, false, true],
  ['is there', detail('zh-Hans'), false, false],
  ['is there in the other script', detail('zh-Hant-TW'), false, true],
  ['is there, but may have been corrected', detail('zh-Hans'), true, true],
])('an article that %s', (_, stored, mayBeOutdated, expected) => {
  expect(shouldFetchArticle(stored, { language: 'zh-Hans', mayBeOutdated })).toBe(expected);
});
