/*
 * Runs the hook on a started app's store and checks, through the recorded actions, that two of its
 * handlers don't block each other.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { features } from '@/Shell/features';
import { pickSlices, startApp } from '@/Store/startApp';
import { FeedBasedNotificationActions } from './FeedBasedNotificationRedux';
import { useNotificationFeed } from './useNotificationFeed';

test('the user can open a notification right after tapping the sign-in button', async () => {
  const app = await startApp(pickSlices(...features));
  const { result } = await renderHook(
    () => useNotificationFeed({ feed: 'userfeed', tabIndexForTracking: null }),
    { wrapper: ({ children }) => <Provider store={app}>{children}</Provider> },
  );
  const item = { id: 'a', updatedAt: new Date(), isSeen: true, isRead: false, style: 0, icon: '' };
  // Both handlers run back to back in one `act`, within the throttle's interval. If they shared a
  // throttle, the second press would be dropped and the item not marked as read.
  await act(() => {
    result.current.prompt?.openSignIn();
    result.current.openNotification(item);
  });
  expect(app.actions).toContainEqual(
    FeedBasedNotificationActions.markNotificationAsRead('userfeed', 'a'),
  );
});
