/*
 * Tests the notification sagas together with the real slice, while the functions that fetch a feed
 * and mark a group are mocked. Each test dispatches actions and then checks the resulting state or
 * the recorded calls. Several tests depend on what happens while a request is still pending, so
 * the order of dispatching, responding and waiting matters.
 */
import { LanguageActions } from '@/I18n/LanguageRedux';
import { setLocale } from '@/I18n/translator';
import { startApp } from '@/Store/startApp';
import { fetchFeed, markActivityGroup } from '../activityFeed';
import { FeedBasedNotification, FeedBasedNotificationActions } from './FeedBasedNotificationRedux';
import { notificationSagas } from './FeedBasedNotificationSagas';

// Jest moves this call above the imports, so the sagas get the mocks too. The promise of
// `markActivityGroup` never settles, so code that waited for it would stop there.
jest.mock('../activityFeed', () => ({
  ...jest.requireActual('../activityFeed'),
  // Ignores the state, so it returns the same account even after a logout.
  getMemberFeed: (feed: string) => () => ({ feed, accountId: '7', token: 'one' }),
  fetchFeed: jest.fn(),
  markActivityGroup: jest.fn(() => new Promise(() => {})),
}));

const createGroup = (id: string) => ({
  id,
  activities: [{ actionCode: 4, actorName: '甲' }],
  updated_at: '2026-12-20T08:00:00',
});
const start = () => startApp({ slices: [FeedBasedNotification], sagas: notificationSagas });

test('skips an invalid group and keeps the others', async () => {
  const { run, getState } = await start();
  // The first group has no activities and must be skipped without losing the second.
  jest.mocked(fetchFeed).mockResolvedValueOnce({ results: [{ id: 'odd' }, createGroup('a')] });
  // Silences one warning; further ones would still be printed.
  jest.spyOn(console, 'warn').mockReturnValueOnce();
  await run(FeedBasedNotificationActions.getNotificationRequest('userfeed'));
  const { notifications, fetching, unseen } = getState().notification;
  expect(notifications.get('userfeed')?.map(({ id }) => id)).toEqual(['a']);
  expect([fetching.get('userfeed'), unseen.get('userfeed')]).toEqual([false, 0]);
});

test('ignores a response that arrives after the member has signed out', async () => {
  const { run, dispatch, getState } = await start();
  // The promise below replaces this placeholder as soon as it is created, so `respond` is ready
  // before the request starts.
  let respond = (_: unknown) => {};
  jest.mocked(fetchFeed).mockReturnValueOnce(
    new Promise((resolve) => {
      respond = resolve;
    }),
  );
  dispatch(FeedBasedNotificationActions.getNotificationRequest('userfeed'));
  dispatch({ type: 'LOGOUT_SUCCESS' });
  respond({ results: [createGroup('a')] });
  await run();
  // Compares the whole state, so a fetching flag left at true would fail the test as well.
  expect(getState().notification).toEqual(FeedBasedNotification.initial);
});

test('a notification that is marked as read during a refetch stays marked', async () => {
  const { run, dispatchAndFlush, getState } = await start();
  const { getNotificationRequest, markNotificationAsRead } = FeedBasedNotificationActions;
  // Both requests get this response, in which "b" isn't marked as read.
  jest.mocked(fetchFeed).mockResolvedValue({ results: [createGroup('a'), createGroup('b')] });
  await run(getNotificationRequest('userfeed'));
  // The mark comes after the second request has started. Its response replaces the list, so "b"
  // stays read only if the mark is applied again.
  await dispatchAndFlush(
    getNotificationRequest('userfeed'),
    markNotificationAsRead('userfeed', 'b'),
  );
  const { fetching, notifications } = getState().notification;
  expect(fetching.get('userfeed')).toBe(false);
  expect(notifications.get('userfeed')).toMatchObject([{ isRead: false }, { isRead: true }]);
});

test('a language change refetches the list and keeps the old texts until then', async () => {
  const { run, dispatch, getState } = await start();
  // The response contains both languages, so the same data gives a different text once the locale
  // has changed.
  const titles = { 'zh-Hans': '会员', 'zh-Hant-TW': '會員' };
  const activities = [{ version: '2.0', contents: titles }];
  jest.mocked(fetchFeed).mockResolvedValue({ results: [{ ...createGroup('a'), activities }] });
  const messages = () =>
    getState()
      .notification.notifications.get('userfeed')
      ?.map(({ message }) => message);
  await run(FeedBasedNotificationActions.getNotificationRequest('userfeed'));
  setLocale('zh-Hant-TW');
  dispatch(LanguageActions.updateCurrentLanguage('zh-Hant-TW'));
  // Nothing is awaited since the dispatch, so the new response can't have arrived yet.
  expect(messages()).toEqual(['会员']);
  await run();
  expect(messages()).toEqual(['會員']);
});

test('sends each mark without waiting for the response to the previous one', async () => {
  // Removes calls recorded by earlier tests but keeps the mocked implementation.
  jest.mocked(markActivityGroup).mockClear();
  const { dispatchAndFlush } = await start();
  await dispatchAndFlush(
    ...['a', 'b'].map((id) => FeedBasedNotificationActions.markNotificationAsSeen('userfeed', id)),
  );
  // The first call never completes, so the second appears here only if the saga doesn't wait.
  // `slice(1)` leaves out the first argument.
  expect(jest.mocked(markActivityGroup).mock.calls.map((call) => call.slice(1))).toEqual([
    ['seen', 'a'],
    ['seen', 'b'],
  ]);
});
