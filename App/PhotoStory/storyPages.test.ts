/*
 * Checks which pages an article yields, how they are numbered, what the first page shows and how
 * an image is found among them. Each case gives only the response fields that matter;
 * `createPages` adds defaults, parses the result and builds the pages with the default ad slot.
 * `describePages` then shortens the pages to one string, so that a whole sequence can be compared
 * at once.
 */
import { parseArticleDetail } from '@/Article/ArticleDetail';
import { DefaultAdConfig } from '@/Backend/DefaultAdConfig';
import { createStoryPages, findPageIndex } from './storyPages';
import { getMediaId, type ViewerPage } from './Viewer/ViewerPage';

const media = (mediaId: number) => ({
  mediaId,
  cdnUrl: `/${mediaId}.webp`,
  caption: `图${mediaId}`,
});
const video = { blockType: 'youtube', type: 'youtube', videoId: 'film' };
const text = { blockType: 'text', htmlTokens: [] };
const gallery = (...ids: number[]) => ({ blockType: 'gallery', images: ids.map(media) });
const related = [{ data: { articleId: 70 } }];

/**
 * `response` is spread last, so a case can replace the defaults, for example `blocks: null`.
 * Without `story`, the article isn't a photo story.
 */
const createPages = (response: object) =>
  createStoryPages(
    parseArticleDetail({
      articleId: 7,
      title: '灯塔',
      mainImage: media(1),
      blocks: [],
      ...response,
    }),
    DefaultAdConfig.PHOTO_STORY_DEFAULT,
  );
const story = { contentType: 'photostory', teaser: ['一', '二'] };

/** Describes the pages as text. For example, "2(1/3)" is image 2 with the caption "1/3". */
const describePages = (pages: readonly ViewerPage[]) =>
  pages
    .map((page) => {
      if (page.kind === 'ad' || page.kind === 'related') return page.kind;
      // A page without a position would print as "undefined/undefined", so a lost number fails the
      // comparison.
      const { number, total } = page.caption?.position ?? {};
      return `${getMediaId(page)}(${number}/${total})`;
    })
    .join(' ');

// In the first case eight media and two ads make a total of 10. Ads use up numbers, so image 2 is
// 3/10 after the ad at place 2, while the related page isn't counted. The text block yields no
// page.
test.each([
  [
    'media in their order, with ads between them and related articles at the end',
    {
      ...story,
      blocks: [text, gallery(2, 3, 4), video, gallery(5, 6, 7)],
      relatedArticles: related,
    },
    '1(1/10) ad 2(3/10) 3(4/10) 4(5/10) film(6/10) 5(7/10) ad 6(9/10) 7(10/10) related',
  ],
  [
    'no ads if the article blocks them',
    { ...story, blockAd: 1, blocks: [gallery(2, 3)] },
    '1(1/3) 2(2/3) 3(3/3)',
  ],
  [
    'the video on top of a photo story',
    { ...story, detailPageTopDisplay: 'video', video, blocks: [gallery(2)] },
    'film(1/2) 2(2/2)',
  ],
  [
    'no page for the video on top of an article, which the article screen plays',
    { detailPageTopDisplay: 'video', video, blocks: [gallery(2)] },
    '2(1/1)',
  ],
  ['only related articles', { detailPageTopDisplay: 'video', relatedArticles: related }, 'related'],
  ['the main image of an article without blocks', { blocks: null }, '1(1/1)'],
  [
    'no page for a text block with an empty image',
    { blocks: [{ blockType: 'imgtxt', image: {} }, gallery(2)] },
    '1(1/2) 2(2/2)',
  ],
])('pages: %s', (_, response, expected) => {
  expect(describePages(createPages(response))).toBe(expected);
});

// The page builder falls back to the main image only if `originalImage` is null or undefined, so
// this also covers that the parser drops an image with an empty URL.
test('the cover is the main image if the original image is empty', () => {
  const [cover] = createPages({ ...story, originalImage: { mediaId: 9, cdnUrl: '' } });
  expect(cover).toMatchObject({ image: { media_id: '1' } });
});

test('the cover of a photo story shows title and teaser, the main image of an article has a panel', () => {
  const [cover] = createPages({ ...story, originalImage: media(9) });
  expect(cover).toMatchObject({
    image: { media_id: '9' },
    caption: { title: '灯塔', text: '一\n\n二' },
  });
  // An empty teaser joins to an empty string, and the caption of the image takes its place.
  const [withoutTeaser] = createPages({ ...story, teaser: [] });
  expect(withoutTeaser).toMatchObject({ caption: { title: '灯塔', text: '图1' } });
  const [mainImage] = createPages({ authors: [{ publishName: '季南舟' }], publishTime: 5 });
  expect(mainImage).toMatchObject({
    isCropped: true,
    caption: { title: '灯塔', text: '图1', panel: { authors: ['季南舟'], publishTime: 5 } },
  });
});

// The pages are image 1, an ad, then images 2, 3 and 4, so image 3 has index 3. Numbers and
// strings both match. Unknown IDs, 0 and undefined lead to the first page.
test.each([
  [3, 3],
  ['3', 3],
  [99, 0],
  [0, 0],
  [undefined, 0],
])('image %s is on page %i', (mediaId, page) => {
  expect(findPageIndex(createPages({ blocks: [gallery(2, 3, 4)] }), mediaId)).toBe(page);
});
