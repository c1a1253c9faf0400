/*
 * Runs the article feature in a real store against a fake server, and checks what the store keeps:
 * the language, errors, related articles and which entries drop out of the cache. Tests share one
 * server but not one app: `start` restores the default response and creates a new app, so a test
 * may replace `server.respond` freely. The last two tables need no app and call their functions on
 * parsed articles.
 */
import { account } from '@/Account/feature';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { i18n } from '@/I18n/feature';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { navigation } from '@/Navigation/feature';
import { getArticleShareInfo, getScreenNameInPhotoStory } from '@/News';
import { pickSlices, startApp } from '@/Store/startApp';
import { parseArticleDetail } from './ArticleDetail';
import { ArticleActions } from './ArticleRedux';
import { article } from './feature';

const { articleRequest, relatedArticleRequest } = ArticleActions;

const createArticle = (articleId: string) => ({
  articleId: Number(articleId),
  title: '灯塔',
  blocks: [],
});
const respondToAll = ({ path }: { path: string }) => {
  // The second part of the path is the ID. A third part, if present, marks a request for related
  // articles.
  const [, id = '', isRelated] = path.split('/');
  // The second item has no `data`. The test of related articles expects it to be dropped.
  const related = { items: [{ source: 'pick', data: { articleId: 70 } }, { source: 'data' }] };
  return { body: isRelated ? related : createArticle(id) };
};
const server = createFakeServer();

async function start() {
  server.respond = respondToAll;
  const app = await startApp(article, pickSlices(account, backend, i18n, navigation));
  return { ...app, stored: (id: string) => app.getState().article.get(id) };
}

test('an article is stored with the language of its request', async () => {
  const { run, stored } = await start();
  // The language changes again after the request is dispatched. Storing the language that is
  // current at the end would give zh-Hans and fail the test.
  await run(
    LanguageActions.updateCurrentLanguage('zh-Hant-TW'),
    articleRequest(7),
    LanguageActions.updateCurrentLanguage('zh-Hans'),
  );
  expect(stored('7')).toMatchObject({
    fetching: false,
    detail: { articleId: '7', hasDetail: true, language: 'zh-Hant-TW' },
  });
});

test('after a failed request an article can be requested again, and keeps its related articles', async () => {
  const { run, stored } = await start();
  // The related articles come first, so that the entry already holds something that the failure
  // could wipe out.
  await run(relatedArticleRequest(7));
  server.respond = () => ({ status: 500 });
  await run(articleRequest(7));
  expect(stored('7')).toMatchObject({ fetching: false, error: 'SERVER_ERROR' });
  server.respond = respondToAll;
  // The ID is a string here and a number above; both must lead to the same entry.
  await run(articleRequest('7'));
  expect(stored('7')).toMatchObject({ error: null, detail: { title: '灯塔' } });
  // `toMatchObject` also compares the lengths of arrays, so exactly one related article may
  // remain.
  expect(stored('7')?.related).toMatchObject([{ source: 'pick', data: { articleId: '70' } }]);
});

test('the cache keeps the last 15 articles and those that are still loading', async () => {
  const { run, dispatchAndFlush, stored } = await start();
  const ids = Array.from({ length: 15 }, (_, at) => String(at + 1));
  // Lists the cached IDs in numeric order, not in the order in which the cache would drop them.
  const cachedIds = () => ['0', ...ids, '16', '17'].filter(stored).join();
  await run(relatedArticleRequest('0'), ...ids.slice(0, 14).map(articleRequest));
  // Requesting 1 again makes it more recent than 2. The cache now holds 15 entries, 0 to 14, so
  // nothing has to go yet.
  await run(articleRequest('1'));
  expect(cachedIds()).toBe('0,1,2,3,4,5,6,7,8,9,10,11,12,13,14');

  // Holds back the response for 17 until `release` is called, so that 17 is still loading while 15
  // and 16 finish.
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  server.respond = async (request) => {
    if (request.path.endsWith('17')) await released;
    return respondToAll(request);
  };
  await dispatchAndFlush(articleRequest('17'), articleRequest('15'), articleRequest('16'));
  // 16 entries: 15 that have loaded, plus 17, which is still loading. The oldest two, 0 and 2, are
  // gone; 1 survives because of its second request.
  expect(cachedIds()).toBe('1,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17');
  release();
  await run();
  // Once 17 has loaded, it counts towards the 15 as well, and 3 has to go as the next oldest.
  expect(cachedIds()).toBe('1,4,5,6,7,8,9,10,11,12,13,14,15,16,17');
});

test('a NOT_FOUND error stays in the cache, however many other articles load', async () => {
  const { run, stored } = await start();
  server.respond = () => ({ status: 404 });
  await run(articleRequest('0'));
  server.respond = respondToAll;
  await run(...Array.from({ length: 16 }, (_, at) => articleRequest(at + 1)));
  // Shows that the 16 articles did push one out. Without this check, the test would also pass if
  // the cache dropped nothing. Article 0 is older than 1, yet it stays.
  expect(stored('1')).toBeUndefined();
  expect(stored('0')?.error).toBe('NOT_FOUND');
});

// An `ad` object alone does not make an article sponsored here: without `footnote`, the footer is
// empty.
test.each([
  [{ ad: { footnote: true } }, '由赞助商呈现'],
  [{ ad: {} }, ''],
])('the message of the sponsor is only shared with sponsored articles: %j', (fields, footer) => {
  const shared = parseArticleDetail({ ...createArticle('7'), ...fields });
  const info = getArticleShareInfo(shared, '由赞助商呈现', 'news.example');
  expect(info).toEqual({ url: 'https://news.example/article/7', message: '灯塔', footer });
});

// The name joins category, ID, title and view. Without a view it ends in 'PhotoView/0', and
// without a category there is no name.
test.each([
  ['社会', undefined, '社会/7/灯塔/PhotoView/0'],
  ['社会', 'GridView' as const, '社会/7/灯塔/GridView'],
  [null, undefined, null],
])(
  'the screen name of a photo story in category %s and view %s is %s',
  (mainCategory, view, expected) => {
    const story = parseArticleDetail({ ...createArticle('7'), mainCategory });
    expect(getScreenNameInPhotoStory(story, view)).toBe(expected);
  },
);
