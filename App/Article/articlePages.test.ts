/*
 * Checks the functions that choose which article opens, which pages the user can swipe through and
 * whether an article must be fetched. They take plain values, so neither a store nor a server is
 * needed. The first table chains two of them: the opened ID goes on into `getArticlePages`.
 */
import { parseArticle } from '@/News';
import { parseArticleDetail } from './ArticleDetail';
import { getArticlePages, getOpenedArticleId } from './articlePages';
import { shouldFetchArticle } from './useFetchArticle';

/**
 * Each character becomes one article: 'abc' gives the IDs a, b and c, and '' gives an empty list.
 */
const createArticles = (ids: string) =>
  [...ids].map((articleId) => parseArticle({ articleId, title: `第${articleId}篇` }));

// The last two columns are the page IDs in order, joined, and the opened ID. Index 9 finds nothing
// in 'abc', so a opens. The number 7 becomes '7', matches no article and gets a page in front:
// '7abc'.
test.each([
  ['the tapped article at its index', 'abc', { articleId: 'b', itemIndex: 1 }, 'abc', 'b'],
  [
    'the tapped article if the index also counts posts',
    'abc',
    { articleId: 'b', itemIndex: 2 },
    'abc',
    'b',
  ],
  ['the article at the index if there is no ID', 'abc', { itemIndex: 2 }, 'abc', 'c'],
  ['the first article if the index is too large', 'abc', { itemIndex: 9 }, 'abc', 'a'],
  [
    'an article that is no longer in the list, before the others',
    'abc',
    { articleId: 7 },
    '7abc',
    '7',
  ],
  ['an article without a list', '', { articleId: 7 }, '7', '7'],
])('opens %s', (_, ids, params, expected, expectedId) => {
  const articles = createArticles(ids);
  const openedId = getOpenedArticleId(articles, params);
  expect(openedId).toBe(expectedId);
  expect(
    getArticlePages(articles, openedId)
      .map(({ articleId }) => articleId)
      .join(''),
  ).toBe(expected);
});

const createDetail = (language: string) => ({
  ...parseArticleDetail({ articleId: 7, blocks: [] }),
  language,
});
// The user reads zh-Hans in each case.
test.each([
  ['is not stored', undefined, false, true],
  ['is stored', createDetail('zh-Hans'), false, false],
  ['is stored in the other language', createDetail('zh-Hant-TW'), false, true],
  ['is stored, but may be outdated', createDetail('zh-Hans'), true, true],
])('whether to fetch an article that %s', (_, stored, mayBeOutdated, expected) => {
  expect(shouldFetchArticle(stored, { language: 'zh-Hans', mayBeOutdated })).toBe(expected);
});
