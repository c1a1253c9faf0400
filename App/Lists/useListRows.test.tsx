/*
 * Checks where `useListRows` puts ads and carousels among the entries of a list, and that rows
 * keep their identity across updates. `show` fills a Redux store with ad slots, app config and
 * sample entries, then renders the hook. The carousels registered here render nothing. Tests give
 * them content through a variable or through the bucket id in the store, which covers changes
 * outside and inside Redux.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { combineReducers, createStore } from 'redux';
import { App, AppActions } from '@/Backend/AppRedux';
import { ListType } from '@/News';
import { createSampleEntries } from '@/News/sampleEntries';
import '@/PhotoStory/feature';
import './feature';
import { CommonList, CommonListActions } from './CommonListRedux';
import { carouselKinds, carousels } from './carousels';
import type { ListParams } from './listKinds';
import { getRowKeys } from './listRows';
import { useListRows } from './useListRows';

/** The kinds of carousels that have content in this test. */
let carouselsWithContent: readonly string[] = [];
/** Simulates a content change outside the Redux store. */
let notifyContentChange = () => {};
for (const kind of carouselKinds) {
  // Setting the bucket id to the name of a kind gives that carousel content through a Redux
  // action.
  const hasContent = ({ app }: { app?: { bucketId: string } }) =>
    carouselsWithContent.includes(kind) || app?.bucketId === kind;
  // Each subscription overwrites the previous one, so `notifyContentChange` calls the listener
  // that subscribed last.
  const subscribe = (listener: () => void) => {
    notifyContentChange = listener;
    return () => {};
  };
  carousels.add(kind, { component: () => null, hasContent, subscribe });
}

async function show(params: ListParams, count: number) {
  const store = createStore(combineReducers({ app: App.reducer, commonList: CommonList.reducer }));
  const { dispatch } = store;
  const slot = (positions: string) => [{ adTag: 'unit', positions, sizes: [] }];
  dispatch(
    AppActions.loadAdConfigSuccess({
      LIST_RECOMMEND: slot('4'),
      LIST_DEFAULT: slot('1'),
      LIST_CATEGORY_35: slot('2...2'),
      ISSUE_DETAIL: slot('0'),
    }),
  );
  dispatch(
    AppActions.loadAppConfigSuccess({
      promotionEntrance: { isEnabled: false, position: 0 },
      hotComment: { isEnabled: true, position: 4 },
      hotSpot: { isEnabled: true, position: 6 },
    }),
  );
  dispatch(CommonListActions.categoryListSuccess(params, createSampleEntries(count), null, null));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(() => useListRows(params), { wrapper });
  return {
    dispatch,
    // These are functions because `result.current` changes when the hook renders again, and a copy
    // taken here would go stale.
    entries: () => result.current,
    text: () =>
      result.current.map(({ type, id }) => (type === 'article' ? id : `[${type}]`)).join(' '),
  };
}

const { CATEGORY_ARTICLE, HOT_ARTICLE, ISSUE, ISSUE_MORE, RECOMMEND } = ListType;

// A position counts the entries before the insertion: `4` puts an ad after the fourth entry, `0`
// before the first, and `2...2` after the second and the fourth of five. Nothing is added at the
// very end, so four recommendations get neither the ad nor the carousel at position 4.
// `promotionEntrance` has content but is disabled, so no result contains it.
test.each<[string, ListParams, number, string]>([
  ['recommendations', { listType: RECOMMEND }, 6, '1 2 3 4 [ad] [hotComment] 5 6'],
  ['few recommendations', { listType: RECOMMEND }, 4, '1 2 3 4'],
  ['no recommendations', { listType: RECOMMEND }, 0, ''],
  [
    'a channel with its own ad slots',
    { listType: CATEGORY_ARTICLE, categoryId: '35' },
    5,
    '1 2 [ad] 3 4 [ad] 5',
  ],
  ['another channel', { listType: CATEGORY_ARTICLE, categoryId: '36' }, 5, '1 [ad] 2 3 4 5'],
  ['the popular news', { listType: HOT_ARTICLE }, 2, '1 [ad] 2'],
  ['the issues', { listType: ISSUE }, 3, '1 2 3'],
  ['more of an issue', { listType: ISSUE_MORE, issueId: 1, blockId: 2 }, 2, '[ad] 1 2'],
])('ads and carousels are inserted into %s', async (_, params, count, expected) => {
  carouselsWithContent = ['promotionEntrance', 'hotComment'];
  expect((await show(params, count)).text()).toBe(expected);
});

test('a carousel appears as soon as it has content; unrelated state changes keep the same array', async () => {
  carouselsWithContent = [];
  const { dispatch, entries, text } = await show({ listType: RECOMMEND }, 7);
  const before = entries();
  // This changes the app state but nothing that the rows depend on, so `toBe` expects the very
  // same array.
  await act(() => dispatch(AppActions.updateDeviceOrientation('LANDSCAPE')));
  expect(entries()).toBe(before);
  await act(() => dispatch(AppActions.setBucketId('hotSpot')));
  expect(text()).toBe('1 2 3 4 [ad] 5 6 [hotSpot] 7');
  // The assignment alone triggers no render. The rows change only after the listener is called.
  carouselsWithContent = ['hotComment'];
  await act(() => notifyContentChange());
  expect(text()).toBe('1 2 3 4 [ad] [hotComment] 5 6 [hotSpot] 7');
});

test('a new ad unit at the same position is a new row', async () => {
  const { dispatch, entries } = await show({ listType: RECOMMEND }, 5);
  // Index 4 is the ad, right behind four articles.
  const before = entries()[4];
  const LIST_RECOMMEND = [{ adTag: 'other', positions: '4', sizes: [] }];
  await act(() => dispatch(AppActions.loadAdConfigSuccess({ LIST_RECOMMEND })));
  expect(entries()[4]?.id).not.toBe(before?.id);
});

test('row keys are unique and stay the same when rows are inserted above', async () => {
  carouselsWithContent = [];
  const { dispatch, entries } = await show({ listType: ListType.RECOMMEND }, 7);
  const before = getRowKeys(entries());
  await act(() => dispatch(AppActions.setBucketId('hotComment')));
  const after = getRowKeys(entries());
  // The new carousel is at index 5, after four articles and the ad. Without its key, the list of
  // keys must equal the old one.
  expect(after.toSpliced(5, 1)).toEqual(before);
  // Doubling the nine rows repeats each id, and 18 different keys are still expected.
  expect(new Set(getRowKeys([...entries(), ...entries()])).size).toBe(2 * entries().length);
});
