/*
 * Runs the album reports against a store made from the account and i18n slices, without sagas. The
 * three tracker functions are replaced by mocks that each push a line of text into one shared
 * list. Comparing that list therefore checks the order across trackers as well as the content.
 */
import { account } from '@/Account/feature';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';
import { parseArticleDetail } from '@/Article/ArticleDetail';
import { i18n } from '@/I18n/feature';
import { createAppStore } from '@/Store/createAppStore';
import { albumReports } from './albumTracking';
import { storyPages } from './storyPages';
import type { ViewerStep } from './Viewer/viewerProps';

const told: string[] = [];
jest.spyOn(Tracker, 'trackScreenView').mockImplementation((name) => void told.push(name));
jest.spyOn(GTMTracker, 'trackEvent').mockImplementation((event, payload = {}) => {
  told.push(`${event}:${Object.values(payload).join('/')}`);
});
jest.spyOn(Tracker, 'trackEvent').mockImplementation((category, action, payload) => {
  told.push(`${category} ${action} ${payload?.ga}`);
});

const { getState } = createAppStore({
  slices: [account, i18n].flatMap(({ slices = [] }) => slices),
  sagas: [],
});
/**
 * Gives three pages, whose media ids by index are 1, 2 and film, as the expected lines below show.
 */
const story = parseArticleDetail({
  articleId: 7,
  title: '灯塔',
  mainCategory: '海岸',
  contentType: 'photostory',
  mainImage: { mediaId: 1 },
  blocks: [
    { blockType: 'image', image: { mediaId: 2 } },
    { blockType: 'youtube', type: 'youtube', videoId: 'film' },
  ],
});

/**
 * The screen name keeps the page number but the GTM event drops it: 'PhotoView/1' yields a screen
 * ending in PhotoView/1 and an event with just PhotoView.
 */
const view = (subview: string) => [
  `海岸/7/灯塔/${subview}`,
  `PAGE_VIEW:7/${subview.split('/')[0]}/灯塔`,
];

test.each<[ViewerStep, number, string[]]>([
  ['turnOn', 1, [...view('PhotoView/1'), 'AlbumView SwipeRight 7/2//zh-Hans']],
  ['turnBack', 0, [...view('PhotoView/0'), 'AlbumView SwipeLeft 7/1//zh-Hans']],
  [
    'openGrid',
    1,
    ['AlbumView TapThumbNailBtn 7/2//zh-Hans', ...view('GridView'), '网格视图?language=zh-Hans'],
  ],
  [
    'pick',
    2,
    [...view('PhotoView/2'), '图片视图?language=zh-Hans', 'AlbumView TapThumbNail 7/film//zh-Hans'],
  ],
  ['share', 2, ['SHARE:film/海岸/灯塔', 'AlbumView TapShare 7/film//zh-Hans']],
  ['close', 1, ['AlbumView TapClose 7/2//zh-Hans']],
])('%s of page %i is reported in this order', (step, page, expected) => {
  // The list outlives a test, so lines from the previous case have to be emptied out first.
  told.length = 0;
  albumReports(getState).step(step, page, storyPages(story), story);
  expect(told).toEqual(expected);
});

test('a story without a main category is no page that was viewed', () => {
  told.length = 0;
  // Without a category there is no screen name, and then neither the screen view nor the GTM event
  // may be sent.
  albumReports(getState).view({ ...story, mainCategory: '' }, 'PhotoView');
  expect(told).toEqual([]);
});
