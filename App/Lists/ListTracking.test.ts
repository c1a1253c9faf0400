/*
 * Checks the analytics event that follows from a user action in a list. A case creates new
 * tracking from the configuration of a list type, runs one action and compares category, action
 * and `ga` values as one string. `Tracker.trackEvent` is mocked, so the events end in the mock's
 * call record. The imports without names are needed for their side effects.
 */
import { Tracker } from '@/Analytics/Tracker';
import { ListType } from '@/News';
import { createSampleEntries } from '@/News/sampleEntries';
import '@/Bookmarks/feature';
import { handleVxGuestData } from '@/News';
import { vxGuestRow } from './rows/vxGuestRow';
import './feature';
import { createListTracking, type ListTracking } from './ListTracking';
import { getListKind } from './listKinds';

const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue(undefined);
const { BOOKMARK_ARTICLE, CATEGORY_ARTICLE, HOT_ARTICLE, ISSUE, RECOMMEND } = ListType;
/**
 * Takes the last of seven entries but gives it index 3, so that id and position differ: "7/3" in
 * an expected string is the id, then the position.
 */
const visibleRows = createSampleEntries(7)
  .slice(-1)
  .map((entry) => ({ entry, index: 3 }));
const post = handleVxGuestData({ id: 5, title: '末班车' });
const story = { id: '7', position: 2, contentType: 'photostory' };

// Each expected string contains the values of an event in the order that the analytics servers need.
test.each<[string, (tracking: ListTracking) => void, string]>([
  [CATEGORY_ARTICLE, (on) => on.reach(visibleRows), 'ArticleListv2 Reach 中国/7/3/b'],
  [HOT_ARTICLE, (on) => on.reach(visibleRows), 'HotArticleListv2 Reach 热门/7/3/b'],
  [
    RECOMMEND,
    (on) => on.reach([{ entry: { type: 'hotComment', id: 'hotComment' }, index: 4 }]),
    'hot_comment reach 首页/4/b',
  ],
  [
    RECOMMEND,
    (on) => on.tap(['Image', 'BigImage'], story),
    'RecommendListv2 TapPhotostory_Image 首页/7/2/b',
  ],
  [
    HOT_ARTICLE,
    (on) => on.tap(['Text', 'ThreeImage'], { ...story, contentType: 'article' }),
    'HotArticleListv2 TapArticleThreeImage_Text 首页/7/2/b',
  ],
  [
    BOOKMARK_ARTICLE,
    (on) => on.tap(['Text', 'NormalImage'], { ...story, contentType: '' }),
    'BookmarkList TapArticleLeftImage_Text 7/2/b',
  ],
  [
    BOOKMARK_ARTICLE,
    // Only the article at index 3 sends a Reach event. The guest column post at index 4 sends none.
    (on) => on.reach([...visibleRows, { entry: post, index: 4 }]),
    'BookmarkList Reach 7/3/b',
  ],
  [
    BOOKMARK_ARTICLE,
    (on) => on.tap(['Text', 'NormalImage'], { position: 2 }, vxGuestRow.getTapEvent?.(post)),
    'BookmarkList TapMirvak_Text Mirvak/5/2/b',
  ],
  [
    BOOKMARK_ARTICLE,
    (on) => on.share({ articleId: '7' }, 2, 'm'),
    'BookmarkListv2 TapShareButton m/7/中国/2/b',
  ],
  [ISSUE, (on) => on.share({ issueId: '5' }, 2, 'm'), 'IssueListv2 TapShareButton m/5/2/b'],
])('user actions in a list of type %s send analytics events', (listType, act, expected) => {
  act(
    createListTracking({
      trackingConfig: getListKind(listType).trackingConfig,
      categoryName: '中国',
      // The bucket id is added after the other fields, which is why the expected strings end in
      // "/b".
      getBucketId: () => 'b',
    }),
  );
  // Reading the last call also covers the case with two rows: a Reach event for the post at index
  // 4 would come after the one for index 3 and fail the comparison.
  const [category, action, payload] = trackEvent.mock.lastCall ?? [];
  expect(`${category} ${action} ${payload?.ga}`).toBe(expected);
});
