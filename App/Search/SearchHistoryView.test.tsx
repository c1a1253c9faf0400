import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { Session } from '@/Account/Member/SessionRedux';
import { App } from '@/Backend/AppRedux';
import { createAppStore } from '@/Store/createAppStore';
import { SearchHistory, SearchHistoryActions } from './SearchHistoryRedux';
import { SearchHistoryView } from './SearchHistoryView';

test.each([
  // Two rows, as phones with 2.75 pixels to a point report them.
  [94.18, 0],
  [144.36, 1],
])('terms that are %d points high have %d arrows', async (height, arrows) => {
  const store = createAppStore({ slices: [App, Session, SearchHistory], sagas: [] });
  store.dispatch(SearchHistoryActions.searchHistoryAdd('潮汐'));
  await render(
    <Provider store={store}>
      <SearchHistoryView onPressLabel={() => {}} />
    </Provider>,
  );
  const [rows] = screen.container.queryAll(({ props }) => props.onLayout);
  if (!rows) throw new Error('nothing is measured');
  await fireEvent(rows, 'layout', { nativeEvent: { layout: { height } } });
  expect(screen.queryAllByRole('button', { name: '展开' })).toHaveLength(arrows);
});
