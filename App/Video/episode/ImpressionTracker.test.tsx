/*
 * Checks how often ImpressionTracker reports an item, with visibility and screen focus mocked. The
 * test plays the observer: it calls the captured listener to move the item in and out of view.
 */
import { act, render } from '@testing-library/react-native';
import { ImpressionTracker } from './ImpressionTracker';

/**
 * Jest hoists `jest.mock` and lets its factory use outer variables like this one because the name
 * starts with `mock`.
 */
let mockListener: ((isInView: boolean) => void) | undefined;
jest.mock('@/Platform/Display/fullVisibility', () => ({
  observeFullVisibility(_: unknown, listener: typeof mockListener) {
    mockListener = listener;
    return () => {
      mockListener = undefined;
    };
  },
}));
jest.mock('@/Navigation/useIsScreenFocused', () => ({ useIsScreenFocused: () => true }));

test('an item is reported once, and again after a refresh has replaced it', async () => {
  const onImpression = jest.fn();
  const createTracker = (item: object) => (
    <ImpressionTracker item={item} onImpression={onImpression}>
      {null}
    </ImpressionTracker>
  );
  // Equal content in two objects shows that identity decides what counts as new.
  const items = [{ title: '渡口' }, { title: '渡口' }] as const;
  const { rerender } = await render(createTracker(items[0]));
  const scrollTo = (isInView: boolean) => act(() => mockListener?.(isInView));
  await scrollTo(true);
  await scrollTo(false);
  await scrollTo(true);
  expect(onImpression.mock.calls).toEqual([[items[0]]]);
  await rerender(createTracker(items[1]));
  await scrollTo(true);
  expect(onImpression).toHaveBeenCalledTimes(2);
  // `toEqual` would accept the first item too.
  expect(onImpression.mock.lastCall[0]).toBe(items[1]);
});
