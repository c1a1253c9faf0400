/*
 * Runs the same tests against the iOS and the Android pager, followed by tests for behavior that
 * only one of them has. The `phones` table hides the difference: iOS is driven by scroll offsets
 * and Android by native page events, but both offer `settle`, `turn` and `place`. `renderPager`
 * draws each page as a single letter, so `rendered` can describe the mounted pages as a short
 * string such as "def".
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { Pager as IosPager } from './Pager';
import { Pager as AndroidPager } from './Pager.android';
import type { PagerProps } from './usePagerState';

const width = Metrics.screenWidth;
/**
 * The mock sits on the prototype, so the scroll views of all tests share it and its calls add up
 * until it is cleared.
 */
const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

/** Returns the native view that scrolls the pages. */
const container = () => {
  if (!screen.root) throw new Error('nothing is rendered');
  return screen.root;
};

/** Simulates a scroll state event of Android's pager. */
const move = (pageScrollState: string) =>
  fireEvent(container(), 'pageScrollStateChanged', { nativeEvent: { pageScrollState } });

const phones = {
  ios: {
    Pager: IosPager,
    // Ends a swipe at the offset of the given page: page 5 lies at five screen widths.
    settle: (page: number) =>
      fireEvent(container(), 'momentumScrollEnd', {
        nativeEvent: { contentOffset: { x: page * width }, layoutMeasurement: { width } },
      }),
    /** Returns the page to which the pager last scrolled with `scrollTo`. */
    place: () => scrollTo.mock.lastCall?.[0].x / width,
    // A third of a page is enough to count as movement, but reaches no other page.
    turn: () => fireEvent.scroll(container(), { nativeEvent: { contentOffset: { x: width / 3 } } }),
  },
  android: {
    Pager: AndroidPager,
    // The first event selects the page, and the idle state that follows ends the movement.
    settle: async (position: number) => {
      await fireEvent(container(), 'pageSelected', { nativeEvent: { position } });
      await move('idle');
    },
    // Android's pager is remounted when the selected page shifts, so its position shows in
    // `initialPage` and not in a scroll call.
    place: () => container().props.initialPage,
    turn: () => move('dragging'),
  },
};

/** Returns the names of the rendered pages. */
const rendered = () =>
  screen
    .queryAllByText(/./, { includeHiddenElements: true })
    .map(({ props }) => props.children)
    .join('');

/**
 * Each letter is also the key of its page, which lets the pager recognize a page after the list
 * has changed. `props` are spread last, so a test can override the defaults.
 */
async function renderPager(Pager: typeof IosPager, names: string, props: Partial<PagerProps> = {}) {
  const getPager = (pages: string) => (
    <Pager
      count={pages.length}
      getPageKey={(page) => pages.charAt(page)}
      offscreenPageLimit={1}
      renderPage={(page) => <Text>{pages.charAt(page)}</Text>}
      {...props}
    />
  );
  const { rerender } = await render(getPager(names));
  return (pages: string) => rerender(getPager(pages));
}

describe.each(Object.entries(phones))('%s', (_, { Pager, settle, place, turn }) => {
  test('renders one page on each side; reports a page change once, when the page has settled', async () => {
    const onChange = jest.fn();
    await renderPager(Pager, 'abcdefghij', { initialPage: 4, onChange });
    expect(rendered()).toBe('def');
    // Only the first 5 counts: 4 is already selected, -1 and 10 lie outside the pages 0 to 9, and
    // the second 5 repeats the selection.
    for (const page of [4, -1, 10, 5, 5]) await settle(page);
    expect(onChange.mock.calls).toEqual([[5, 4]]);
    expect(rendered()).toBe('efg');
  });

  test('reports when the pages start and stop moving', async () => {
    const onMove = jest.fn();
    await renderPager(Pager, 'abc', { onMove });
    await turn();
    await settle(1);
    expect(onMove.mock.calls).toEqual([[true], [false]]);
  });

  test('keeps the selected page when others are added or removed, or all are missing for a while', async () => {
    const onChange = jest.fn();
    const change = await renderPager(Pager, 'abcde', { initialPage: 3, onChange });
    // The selected page is "d", at index 3. Two pages added in front move it to 5, and removing
    // all but "cde" moves it to 1. The empty list has no position to check, but "d" must be
    // remembered, because it is selected again at 3 when the pages return.
    for (const [pages, shown, at] of [
      ['xyabcde', 'cde', 5],
      ['cde', 'cde', 1],
      ['', '', undefined],
      ['abcdefg', 'cde', 3],
    ] as const) {
      await change(pages);
      expect(rendered()).toBe(shown);
      if (at !== undefined) expect(place()).toBe(at);
    }
    // The index of "d" changed several times, but the reader stayed on the same page.
    expect(onChange).not.toHaveBeenCalled();
  });

  test('keeps as many visited pages rendered as requested', async () => {
    await renderPager(Pager, 'abcdefghij', { offscreenPageLimit: 0, visitedPageLimit: 1 });
    // With no neighbors rendered, what remains is the selected page and the last visited one. From
    // "a" to "f" gives "af"; going on to "j" drops "a"; returning to "f" keeps "j". The letters
    // appear in page order, not in the order of the visits.
    for (const [page, shown] of [
      [5, 'af'],
      [9, 'fj'],
      [5, 'fj'],
    ] as const) {
      await settle(page);
      expect(rendered()).toBe(shown);
    }
  });

  test("pages that are added after the selected one don't stop a swipe", async () => {
    const change = await renderPager(Pager, 'abc', { initialPage: 1 });
    // The same instance afterwards proves that the pager wasn't remounted, which would cut off a
    // swipe on Android. On iOS, the missing `scrollTo` call proves the same.
    const before = container();
    scrollTo.mockClear();
    await change('abcdef');
    expect(container()).toBe(before);
    expect(scrollTo).not.toHaveBeenCalled();
  });
});

test('of thousands of pages only the near ones have their own view, and each is at the right offset', async () => {
  await render(
    <IosPager count={5000} initialPage={2500} renderPage={(page) => <Text>{page}</Text>} />,
  );
  /** Returns where each child view of the pager starts, in page widths. Marks the selected page: "2500 selected". */
  const starts = () => {
    // Adds up the widths from left to right, so one wide view can stand for many pages and still
    // put the next one at the right offset.
    let end = 0;
    return container()
      .queryAll(({ props }) => 'aria-hidden' in props)
      .map(({ props }) => {
        const start = end;
        end += StyleSheet.flatten(props.style).width / width;
        return props['aria-hidden'] ? start : `${start} selected`;
      });
  };
  expect(starts()).toContain('2500 selected');
  // Far fewer views than the 5000 pages.
  expect(starts().length).toBeLessThan(40);
  // The user scrolls past many pages before the pages have settled.
  await fireEvent.scroll(container(), { nativeEvent: { contentOffset: { x: 2520 * width } } });
  // The selection stays at 2500 because nothing has settled yet, but the pages around the new
  // offset already have their own views.
  expect(starts()).toEqual(expect.arrayContaining(['2500 selected', 2519, 2520, 2521]));
  expect(starts().length).toBeLessThan(40);
});

test("Android's pager is locked only after the pages have settled, but unlocked at once", async () => {
  const { rerender } = await render(<AndroidPager count={3} renderPage={() => null} />);
  const lock = (isLocked: boolean) =>
    rerender(<AndroidPager count={3} scrollEnabled={!isLocked} renderPage={() => null} />);
  const isFree = () => container().props.scrollEnabled;
  await move('dragging');
  await lock(true);
  // The lock was requested in the middle of a swipe, so it has to wait for the idle state below.
  expect(isFree()).toBe(true);
  await move('idle');
  expect(isFree()).toBe(false);
  await lock(false);
  expect(isFree()).toBe(true);
});
