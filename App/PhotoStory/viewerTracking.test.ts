/*
 * Checks which analytics calls each viewer event causes, and in what order. Mocks of three tracker
 * methods write to the shared `tracked` list, so calls to different trackers can be compared as
 * one sequence. The store is real, because the tracking code reads the account and the language
 * from it.
 */
import { account } from '@/Account/feature';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';
import { parseArticleDetail } from '@/Article/ArticleDetail';
import { i18n } from '@/I18n/feature';
import { createAppStore } from '@/Store/createAppStore';
import { createStoryPages } from './storyPages';
import type { ViewerEvent } from './Viewer/viewerProps';
import { createViewerTracking } from './viewerTracking';

/**
 * Shared by all tests here, so each one empties it before it acts.
 */
const tracked: string[] = [];
jest.spyOn(Tracker, 'trackScreenView').mockImplementation((name) => void tracked.push(name));
jest.spyOn(GTMTracker, 'trackEvent').mockImplementation((event, payload = {}) => {
  tracked.push(`${event}:${Object.values(payload).join('/')}`);
});
jest.spyOn(Tracker, 'trackEvent').mockImplementation((category, action, payload) => {
  tracked.push(`${category} ${action} ${payload?.ga}`);
});

const { getState } = createAppStore({
  slices: [account, i18n].flatMap(({ slices = [] }) => slices),
  sagas: [],
});
/**
 * The pages are built without an ad slot, so indexes 0, 1 and 2 are image 1, image 2 and the film.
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
 * One view makes two calls. The second carries the subview without its page: "PhotoView/1" becomes
 * "PhotoView".
 */
const trackedViews = (subview: string) => [
  `海岸/7/灯塔/${subview}`,
  `PAGE_VIEW:7/${subview.split('/')[0]}/灯塔`,
];

// Actions name the medium, not the page number: index 1 gives "7/2" and index 2 gives "7/film".
// The gap between the two slashes is the account ID, which is empty in this fresh store. Swipes
// and thumbnails report the view first, but the grid button reports the action first.
test.each<[ViewerEvent, number, string[]]>([
  ['nextPage', 1, [...trackedViews('PhotoView/1'), 'AlbumView SwipeRight 7/2//zh-Hans']],
  ['previousPage', 0, [...trackedViews('PhotoView/0'), 'AlbumView SwipeLeft 7/1//zh-Hans']],
  [
    'openGrid',
    1,
    [
      'AlbumView TapThumbNailBtn 7/2//zh-Hans',
      ...trackedViews('GridView'),
      '网格视图?language=zh-Hans',
    ],
  ],
  [
    'selectThumbnail',
    2,
    [
      ...trackedViews('PhotoView/2'),
      '图片视图?language=zh-Hans',
      'AlbumView TapThumbNail 7/film//zh-Hans',
    ],
  ],
  ['share', 2, ['SHARE:film/海岸/灯塔', 'AlbumView TapShare 7/film//zh-Hans']],
  ['close', 1, ['AlbumView TapClose 7/2//zh-Hans']],
])('%s on page %i is tracked in this order', (event, page, expected) => {
  tracked.length = 0;
  createViewerTracking(getState).trackViewerEvent(event, page, createStoryPages(story), story);
  expect(tracked).toEqual(expected);
});

// Without a category there is no screen name, and then neither of the two view calls is made.
test('the view of a story without a main category is not tracked', () => {
  tracked.length = 0;
  createViewerTracking(getState).trackView({ ...story, mainCategory: '' }, 'PhotoView');
  expect(tracked).toEqual([]);
});
