/*
 * Exercises the notification center without rendering: server groups go through the parser, items
 * through the list builder and the reducer, and the payload builders are called directly. Small
 * helpers build valid input that the tests then vary. The app's language is shared state, so the
 * test that switches it sets it back to zh-Hans, on which other expected texts depend.
 */
import { setLocale } from '@/I18n/translator';
import { FeedBasedNotification, FeedBasedNotificationActions } from './FeedBasedNotificationRedux';
import { addSectionHeaders } from './listEntries';
import { getMessageSegments, getMessageText } from './messageTemplate';
import { NotificationCenterTracking } from './NotificationCenterTracking';
import type { NotificationItem } from './NotificationItem';
import { parseNotificationActivityData } from './parseNotificationActivityData';

/**
 * `actor_count` follows the number of activities, repeated people included. The time has six
 * decimals and no zone, which the parser must cope with.
 */
const group = (...activities: object[]) => ({
  id: 'one',
  activities,
  actor_count: activities.length,
  updated_at: '2026-12-20T08:00:00.123456',
});
const parse = (...activities: object[]) => parseNotificationActivityData(group(...activities));
const modern = { version: '2.0', contents: { zh_hk: '你好' } };

test.each([
  [{ actionCode: 1, parentContent: '早' }, '甲回复了你的评论：早', 'reply'],
  [{ actionCode: 2, parentContent: '早' }, '甲也回复了：早', 'reply'],
  [{ actionCode: 3, title: '台风' }, '甲也评论了：台风', 'reply'],
  [{ actionCode: 4, parentContent: '早' }, '甲赞了你的评论：早', 'like'],
  [{ actionCode: 5, title: '台风' }, '甲 刚刚发布了一篇精彩帖文：台风', 'ugcPost'],
  [{ actionCode: 5, actorName: '' }, '你的一位朋友 刚刚发布了一篇精彩帖文', 'ugcPost'],
  [
    { actionCode: 6, title: '一二三四五六七八九十', clapCount: 2 },
    '甲向你的帖文 “一二三四五六七八九十” 鼓励了2次',
    'clap',
  ],
  [{ actionCode: 6, title: '台风', clapCount: 0 }, '', 'clap'],
  [
    { actionCode: 7, title: '一二三四五六七八九十一' },
    '甲回复了你的帖文 “一二三四五六七八九十...”',
    'reply',
  ],
  [{ actionCode: 7 }, '', 'reply'],
  [{ actionCode: 8 }, '', 'general'],
])('the message of %j is "%s"', (activity, message, icon) => {
  // The activity is spread last, so a case can replace the default name, as the one with an empty
  // `actorName` does. Code 8 has no entry in the table and gets the general icon without a
  // message.
  expect(parse({ actorName: '甲', ...activity })).toMatchObject({ message, icon });
});

test('a person who has acted twice is counted once', () => {
  const names = ['甲', '乙', '甲'].map((actorName) => ({ actorName, actionCode: 4 }));
  expect(parse(...names).message).toBe('甲和另外1人赞了你的评论');
});

test('server times without a time zone are UTC, and the article id is taken from the URL', () => {
  const objectUrl = 'https://www.vornix.localhost/article/123';
  const { updatedAt, articleId } = parse({ actionCode: 3, objectUrl });
  // The decimals .123456 are cut to .123, and Z is appended; without it JavaScript would read the
  // time as local.
  expect(updatedAt.toISOString()).toBe('2026-12-20T08:00:00.123Z');
  expect(articleId).toBe('123');
});

test('`ActorName` combines several names without duplicates and shows at most two', () => {
  const by = (ActorName: string) => ({ ...modern, data: { zh_hk: { ActorName, place: '此处' } } });
  const data = (...names: string[]) => parse(...names.map(by)).data;
  expect(data('甲')?.ActorName).toBe('甲');
  // Of four names the repeated 甲 and the empty one drop out, which leaves two and no count.
  // `place` in the next case shows that other fields survive the merge.
  expect(data('甲', '乙', '甲', '')?.ActorName).toBe('甲及乙');
  expect(data('甲', '乙', '丙', '丁')).toEqual({ ActorName: '甲、乙和另外2人', place: '此处' });
});

test("texts are in the app's language, even if they are empty", () => {
  const titles = { 'zh-Hans': '简', 'zh-Hant-TW': '', zh_hk: '港' };
  expect(parse({ ...modern, titles })).toMatchObject({ title: '简', message: '你好' });
  setLocale('zh-Hant-TW');
  // An empty title counts as a translation: the lookup asks whether the locale's key exists, not
  // whether its value is filled, so 港 isn't used.
  expect(parse({ ...modern, titles }).title).toBe('');
  setLocale('zh-Hans');
  expect(parse({ version: '2.0', contents: {} }).message).toBeUndefined();
});

test.each([null, '', [], {}])('%j means that there are no titles or data', (none) => {
  for (const data of [none, { zh_hk: none }]) {
    expect(parse({ ...modern, titles: none, data })).toMatchObject({ message: '你好' });
  }
});

// `contents` is required, so even an empty list is refused there, though `titles` and `data`
// accept one.
test.each([
  ['no activity', []],
  ['a list as contents', [{ ...modern, contents: [] }]],
  ['contents without a locale', [{ ...modern, contents: '你好' }]],
  ['data without a locale', [{ ...modern, data: '甲' }]],
  ['a list as data', [{ ...modern, data: { zh_hk: ['甲'] } }]],
])('a group with %s is invalid', (_, activities) => {
  expect(() => parse(...activities)).toThrow();
});

test('replaces placeholders once, with bold values; placeholders without a value stay', () => {
  // The value of `who` looks like a placeholder itself. The message is split once, before values
  // go in, so it isn't replaced again. `constructor` is merely inherited by the object, so it
  // counts as having no value.
  const data = { who: '{what}', what: '帖文' };
  expect(getMessageSegments('{who}回复了你的{what}{constructor}', data)).toEqual([
    { text: '{what}', isBold: true },
    { text: '回复了你的', isBold: false },
    { text: '帖文', isBold: true },
    { text: '{constructor}', isBold: false },
  ]);
  expect(getMessageText('{who}来了', { who: '甲' })).toBe('甲来了');
});

const DAY = 86_400_000;
const item = (id: string, days = 0, more: Partial<NotificationItem> = {}): NotificationItem => ({
  id,
  updatedAt: new Date(Date.now() - days * DAY),
  isSeen: false,
  isRead: false,
  style: 0,
  icon: 'like',
  ...more,
});

test('lists notifications older than a week separately and skips invalid dates', () => {
  // Exactly 7 days is already "earlier", 6.9 is still "latest". Positions run on across the second
  // header, so the old one gets 3.
  const items = [item('old', 7), item('new', 6.9), item('odd', Number.NaN), item('now')];
  const entries = addSectionHeaders(items).map((entry) =>
    entry.item ? `${entry.position} ${entry.key}` : entry.key,
  );
  expect(entries).toEqual([
    'notificationLatest',
    '1 new',
    '2 now',
    'notificationOneWeekEarlier',
    '3 old',
  ]);
});

test('a failed request keeps the list, and a mark changes only its notification', () => {
  const { getNotificationSuccess, getNotificationFailure, markNotificationAsRead } =
    FeedBasedNotificationActions;
  // Starting from undefined makes the reducer supply its initial state. The first mark targets a
  // feed that hasn't loaded and must not create a list for it.
  const state = [
    markNotificationAsRead('newsfeed', 'a'),
    getNotificationSuccess('userfeed', [item('a'), item('b')]),
    getNotificationFailure('userfeed', 'down'),
    markNotificationAsRead('userfeed', 'b'),
  ].reduce(FeedBasedNotification.reducer, undefined);
  expect(state?.notifications.get('userfeed')?.map(({ isRead }) => isRead)).toEqual([false, true]);
  expect(state?.notifications.has('newsfeed')).toBe(false);
  expect(state?.error.get('userfeed')).toBe('down');
});

test('analytics payloads have their fields in the right order', () => {
  const list = { bucketId: '00000', tabId: 'userfeed', tabIndexForTracking: null };
  const data = { buttonText: '查看', who: '甲' };
  const reach = (style: number) =>
    NotificationCenterTracking.payloadForItemReach({
      ...list,
      item: item('a', 0, { style, message: '{who}来了', data }),
      accountId: null,
      itemIndexForTracking: 3,
    });
  // Entries are compared as a list because object equality ignores key order. The first five are
  // left out here. `who` is used up in the message, and only `buttonText` is passed on as data.
  expect(Object.entries(reach(1)).slice(5)).toEqual([
    ['notification_id', 'a'],
    ['notification_style', 1],
    ['notification_icon', 'like'],
    ['notification_title', null],
    ['notification_message', '甲来了'],
    ['notification_media_count', 0],
    ['notification_url', undefined],
    ['notification_data', { buttonText: '查看' }],
    ['notification_position', 3],
    ['notification_tab', null],
    ['notification_tab_id', 'userfeed'],
    ['tab_position', null],
    ['notification_is_seen', false],
  ]);
  expect(reach(2).notification_data).toBeNull();

  const tabs = ['a', 'b', 'c'].map((feed) => ({ feed, label: feed.toUpperCase() }));
  // Tab indexes start at 0 and reported positions at 1, so `nextTab` 2 is C at position 3.
  const click = { tabs, accountId: '7', bucketId: '00000', activeTab: 0, nextTab: 2 };
  expect(Object.entries(NotificationCenterTracking.payloadForTabClick(click))).toEqual([
    ['uid', expect.anything()],
    ['account_id', '7'],
    ['bucket_id', '00000'],
    ['ts', expect.any(Number)],
    ['app_build_number', expect.any(String)],
    ['notification_tab', 'A'],
    ['notification_tab_id', 'a'],
    ['destination_tab', 'C'],
    ['destination_tab_id', 'c'],
    ['destination_position', 3],
    ['tab_position', 1],
  ]);
});
