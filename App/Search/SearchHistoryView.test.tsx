/*
 * Checks that the expand button appears only if the terms need more than the two rows of the
 * collapsed list.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { Session } from '@/Account/Member/SessionRedux';
import { App } from '@/Backend/AppRedux';
import { createAppStore } from '@/Store/createAppStore';
import { SearchHistory, SearchHistoryActions } from './SearchHistoryRedux';
import { SearchHistoryView } from './SearchHistoryView';

// The limit is 94 points. 94.18 is rounded to 94, which is not above it; 144.36 becomes 144, which
// is.
test.each([
  // Heights of two and three rows of terms on a phone with 2.75 pixels per point.
  [94.18, 0],
  [144.36, 1],
])('terms with a height of %d points have %d expand buttons', async (height, buttons) => {
  const store = createAppStore({ slices: [App, Session, SearchHistory], sagas: [] });
  store.dispatch(SearchHistoryActions.searchHistoryAdd('潮汐'));
  await render(
    <Provider store={store}>
      <SearchHistoryView onPressLabel={() => {}} />
    </Provider>,
  );
  // Nothing is laid out in a test, so the height has to be sent to the element by hand.
  const [rows] = screen.container.queryAll(({ props }) => props.onLayout);
  if (!rows) throw new Error('no element has onLayout');
  await fireEvent(rows, 'layout', { nativeEvent: { layout: { height } } });
  expect(screen.queryAllByRole('button', { name: '展开' })).toHaveLength(buttons);
});
