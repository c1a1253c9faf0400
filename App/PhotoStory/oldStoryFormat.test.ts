import { Tracker } from '@/Analytics/Tracker';
import { parseArticleDetail } from '@/Article/ArticleDetail';
import { DefaultAdConfig } from '@/Backend/DefaultAdConfig';
import { createAppStore } from '@/Store/createAppStore';
import { oldStory } from './oldStoryFormat';

const film = { type: 'video', extra_content: { type: 'youtube', videoId: 'tide' } };
const story = (relatedArticles: object[] = []) =>
  parseArticleDetail({
    articleId: 7,
    title: '灯塔',
    mainCategory: '海岸',
    photostory: [1, 2, 3].map((media_id) => ({ media_id, ...(media_id === 3 && film) })),
    relatedArticles,
  });
const pagesOf = (article = story()) =>
  oldStory.pagesOf(article, DefaultAdConfig.PHOTO_STORY_DEFAULT);

test('pictures are counted without the ads between them, and the first one tells the title', () => {
  expect(pagesOf()).toMatchObject([
    { picture: { media_id: '1' }, words: { title: '灯塔', place: { number: 1, total: 3 } } },
    { kind: 'ad' },
    { picture: { media_id: '2' }, words: { place: { number: 2, total: 3 } } },
    { kind: 'film', video: { videoId: 'tide' } },
  ]);
});

test('a main picture of its own comes first, with the title', () => {
  const mainImage = { media_id: '9', caption: '海' };
  const pages = oldStory.pagesOf(story(), undefined, mainImage);
  expect(pages.slice(0, 2)).toMatchObject([
    { picture: mainImage, isCut: true, words: { title: '灯塔', text: '海' } },
    { picture: { media_id: '1' }, words: { place: { number: 1, total: 3 } } },
  ]);
  expect(pages[1]).not.toHaveProperty('words.title');
});

test('stories named at the end may still be told in old words; what has no id is left out', () => {
  const old = { article_id: 8, app_content_type: 'photostory', title: '渡口', is_sponsor: '1' };
  const modern = { articleId: 9, publishTime: 5, isFeatured: 1, mainCategory: '海岸' };
  const named = [old, { data: old }, { data: modern }, { title: '码头' }];
  const read = { articleId: '8', contentType: 'photostory', publishTime: null, isSponsored: true };
  expect(pagesOf(story(named)).at(-1)).toMatchObject({
    storyRoute: 'PhotoStory',
    articles: [read, read, { ...modern, articleId: '9', isFeatured: true }],
  });
});

test('reports name the page by its place, after the views', () => {
  const told: unknown[] = [];
  jest.spyOn(Tracker, 'trackScreenView').mockImplementation((name) => void told.push(name));
  jest.spyOn(Tracker, 'trackEvent').mockImplementation((_, action, payload) => {
    told.push(`${action} ${payload?.ga}`);
  });
  const { getState } = createAppStore({ slices: [], sagas: [] });
  const { step } = oldStory.reportsOf(getState);
  step('pick', 2, pagesOf(), story());
  step('close', 2, pagesOf(), story());
  expect(told).toEqual(['海岸/7/灯塔/PhotoView/2', '图片视图', 'TapThumbNail 7/3', 'TapClose 7']);
});
