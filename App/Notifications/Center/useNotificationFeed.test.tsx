import { act, renderHook } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { features } from '@/Shell/features';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { FeedBasedNotificationActions } from './FeedBasedNotificationRedux';
import { useNotificationFeed } from './useNotificationFeed';

test('a notification opens right after the sign-in above it was tapped', async () => {
  const app = await startApp(withSlicesOnly(...features));
  const { result } = await renderHook(
    () => useNotificationFeed({ feed: 'userfeed', tabIndexForTracking: null }),
    { wrapper: ({ children }) => <Provider store={app}>{children}</Provider> },
  );
  const item = { id: 'a', updatedAt: new Date(), isSeen: true, isRead: false, style: 0, icon: '' };
  await act(() => {
    result.current.offer?.accept();
    result.current.press(item);
  });
  expect(app.actions).toContainEqual(
    FeedBasedNotificationActions.markNotificationAsRead('userfeed', 'a'),
  );
});
