import { parseArticleDetail } from '@/Article/ArticleDetail';
import { DefaultAdConfig } from '@/Backend/DefaultAdConfig';
import { pageOfMedia, storyPages } from './storyPages';
import { mediaIdOf, type ViewerPage } from './Viewer/ViewerPage';

const media = (mediaId: number) => ({
  mediaId,
  cdnUrl: `/${mediaId}.webp`,
  caption: `图${mediaId}`,
});
const film = { blockType: 'youtube', type: 'youtube', videoId: 'film' };
const text = { blockType: 'text', htmlTokens: [] };
const gallery = (...ids: number[]) => ({ blockType: 'gallery', images: ids.map(media) });
const related = [{ data: { articleId: 70 } }];

const pagesOf = (answer: object) =>
  storyPages(
    parseArticleDetail({ articleId: 7, title: '灯塔', mainImage: media(1), blocks: [], ...answer }),
    DefaultAdConfig.PHOTO_STORY_DEFAULT,
  );
const story = { contentType: 'photostory', teaser: ['一', '二'] };

/** Each page by its picture or film, with its number. */
const told = (pages: readonly ViewerPage[]) =>
  pages
    .map((page) => {
      if (page.kind === 'ad' || page.kind === 'related') return page.kind;
      const { number, total } = page.words?.place ?? {};
      return `${mediaIdOf(page)}(${number}/${total})`;
    })
    .join(' ');

test.each([
  [
    'the pictures in their order, ads between them, related articles last',
    {
      ...story,
      blocks: [text, gallery(2, 3, 4), film, gallery(5, 6, 7)],
      relatedArticles: related,
    },
    '1(1/10) ad 2(3/10) 3(4/10) 4(5/10) film(6/10) 5(7/10) ad 6(9/10) 7(10/10) related',
  ],
  [
    'no ads where the article wants none',
    { ...story, blockAd: 1, blocks: [gallery(2, 3)] },
    '1(1/3) 2(2/3) 3(3/3)',
  ],
  [
    'the film on top of a photo story',
    { ...story, detailPageTopDisplay: 'video', video: film, blocks: [gallery(2)] },
    'film(1/2) 2(2/2)',
  ],
  [
    'no film on top of an article, which plays it itself',
    { detailPageTopDisplay: 'video', video: film, blocks: [gallery(2)] },
    '2(1/1)',
  ],
  [
    'related articles alone',
    { detailPageTopDisplay: 'video', relatedArticles: related },
    'related',
  ],
  ['the picture of an article without a text', { blocks: null }, '1(1/1)'],
  [
    'no page for the empty picture of a text',
    { blocks: [{ blockType: 'imgtxt', image: {} }, gallery(2)] },
    '1(1/2) 2(2/2)',
  ],
])('%s', (_, answer, expected) => {
  expect(told(pagesOf(answer))).toBe(expected);
});

test('the main picture stands in for an original that is empty', () => {
  const [cover] = pagesOf({ ...story, originalImage: { mediaId: 9, cdnUrl: '' } });
  expect(cover).toMatchObject({ picture: { media_id: '1' } });
});

test('the cover tells title and teaser; the picture of an article tells all on a panel', () => {
  const [cover] = pagesOf({ ...story, originalImage: media(9) });
  expect(cover).toMatchObject({
    picture: { media_id: '9' },
    words: { title: '灯塔', text: '一\n\n二' },
  });
  const [plain] = pagesOf({ ...story, teaser: [] });
  expect(plain).toMatchObject({ words: { title: '灯塔', text: '图1' } });
  const [top] = pagesOf({ authors: [{ publishName: '季南舟' }], publishTime: 5 });
  expect(top).toMatchObject({
    isCut: true,
    words: { title: '灯塔', text: '图1', panel: { authors: ['季南舟'], publishTime: 5 } },
  });
});

test.each([
  [3, 3],
  ['3', 3],
  [99, 0],
  [0, 0],
  [undefined, 0],
])('picture %s opens page %i', (mediaId, page) => {
  expect(pageOfMedia(pagesOf({ blocks: [gallery(2, 3, 4)] }), mediaId)).toBe(page);
});
