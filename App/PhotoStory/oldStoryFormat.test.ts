/*
 * Checks the pages and the analytics calls of the old format, with articles passed through the
 * real parser so that field names and defaults are covered too. The `story` helper makes an
 * article with two images and a video, and `createPages` runs it with the default ad slot. The
 * tracking test replaces the tracker methods with functions that write to one list, so that the
 * order across both methods can be compared.
 */
import { Tracker } from '@/Analytics/Tracker';
import { parseArticleDetail } from '@/Article/ArticleDetail';
import { DefaultAdConfig } from '@/Backend/DefaultAdConfig';
import { createAppStore } from '@/Store/createAppStore';
import { oldStoryFormat } from './oldStoryFormat';

const video = { type: 'video', extra_content: { type: 'youtube', videoId: 'tide' } };
/**
 * Only item 3 gets the video fields. For the others the spread value is `false`, which adds
 * nothing.
 */
const story = (relatedArticles: object[] = []) =>
  parseArticleDetail({
    articleId: 7,
    title: '灯塔',
    mainCategory: '海岸',
    photostory: [1, 2, 3].map((media_id) => ({ media_id, ...(media_id === 3 && video) })),
    relatedArticles,
  });
const createPages = (article = story()) =>
  oldStoryFormat.createPages(article, DefaultAdConfig.PHOTO_STORY_DEFAULT);

// The list has four entries for three media, and image 2 stays "2 of 3" although it is the third
// page.
test('page numbers leave out ads, and the first caption has the title', () => {
  expect(createPages()).toMatchObject([
    { image: { media_id: '1' }, caption: { title: '灯塔', position: { number: 1, total: 3 } } },
    { kind: 'ad' },
    { image: { media_id: '2' }, caption: { position: { number: 2, total: 3 } } },
    { kind: 'video', video: { videoId: 'tide' } },
  ]);
});

test('a separate main image is the first page and has the title', () => {
  const mainImage = { media_id: '9', caption: '海' };
  // The slot is undefined, so no ad stands between the main image and image 1.
  const pages = oldStoryFormat.createPages(story(), undefined, mainImage);
  expect(pages.slice(0, 2)).toMatchObject([
    { image: mainImage, isCropped: true, caption: { title: '灯塔', text: '海' } },
    { image: { media_id: '1' }, caption: { position: { number: 1, total: 3 } } },
  ]);
  // `toMatchObject` ignores extra properties, so the missing title needs a check of its own.
  expect(pages[1]).not.toHaveProperty('caption.title');
});

test('related articles may have old field names; entries without an ID are left out', () => {
  const old = { article_id: 8, app_content_type: 'photostory', title: '渡口', is_sponsor: '1' };
  const modern = { articleId: 9, publishTime: 5, isFeatured: 1, mainCategory: '海岸' };
  // Four entries go in and three come out: flat old names, the same wrapped in `data`, and modern
  // names. The last has no ID and is dropped.
  const related = [old, { data: old }, { data: modern }, { title: '码头' }];
  const parsed = {
    articleId: '8',
    contentType: 'photostory',
    publishTime: null,
    isSponsored: true,
  };
  expect(createPages(story(related)).at(-1)).toMatchObject({
    storyRoute: 'PhotoStory',
    articles: [parsed, parsed, { ...modern, articleId: '9', isFeatured: true }],
  });
});

test('tracks the view before the action, which has the page number', () => {
  const tracked: unknown[] = [];
  jest.spyOn(Tracker, 'trackScreenView').mockImplementation((name) => void tracked.push(name));
  jest.spyOn(Tracker, 'trackEvent').mockImplementation((_, action, payload) => {
    tracked.push(`${action} ${payload?.ga}`);
  });
  const { getState } = createAppStore({ slices: [], sagas: [] });
  const { trackViewerEvent } = oldStoryFormat.createTracking(getState);
  trackViewerEvent('selectThumbnail', 2, createPages(), story());
  trackViewerEvent('close', 2, createPages(), story());
  // Selecting index 2 sends three calls and closing sends one. The view name keeps the index 2,
  // while the action shows 7/3, counted from 1.
  expect(tracked).toEqual([
    '海岸/7/灯塔/PhotoView/2',
    '图片视图',
    'TapThumbNail 7/3',
    'TapClose 7',
  ]);
});
