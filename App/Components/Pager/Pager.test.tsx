import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { Pager as IosPager } from './Pager';
import { Pager as AndroidPager } from './Pager.android';
import type { PagerProps } from './usePages';

const width = Metrics.screenWidth;
const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

/** What scrolls the pages: the phone's own part. */
const container = () => {
  if (!screen.root) throw new Error('nothing is drawn');
  return screen.root;
};

/** Android's own pages say so. */
const move = (pageScrollState: string) =>
  fireEvent(container(), 'pageScrollStateChanged', { nativeEvent: { pageScrollState } });

const phones = {
  ios: {
    Pager: IosPager,
    rest: (page: number) =>
      fireEvent(container(), 'momentumScrollEnd', {
        nativeEvent: { contentOffset: { x: page * width }, layoutMeasurement: { width } },
      }),
    /** Where the app has put the phone's pages last. */
    place: () => scrollTo.mock.lastCall?.[0].x / width,
    turn: () => fireEvent.scroll(container(), { nativeEvent: { contentOffset: { x: width / 3 } } }),
  },
  android: {
    Pager: AndroidPager,
    rest: async (position: number) => {
      await fireEvent(container(), 'pageSelected', { nativeEvent: { position } });
      await move('idle');
    },
    place: () => container().props.initialPage,
    turn: () => move('dragging'),
  },
};

/** The names of the pages that are drawn. */
const drawn = () =>
  screen
    .queryAllByText(/./, { includeHiddenElements: true })
    .map(({ props }) => props.children)
    .join('');

async function draw(Pager: typeof IosPager, names: string, props: Partial<PagerProps> = {}) {
  const pagerOf = (pages: string) => (
    <Pager
      count={pages.length}
      getPageKey={(page) => pages.charAt(page)}
      offscreenPageLimit={1}
      renderPage={(page) => <Text>{pages.charAt(page)}</Text>}
      {...props}
    />
  );
  const { rerender } = await render(pagerOf(names));
  return (pages: string) => rerender(pagerOf(pages));
}

describe.each(Object.entries(phones))('%s', (_, { Pager, rest, place, turn }) => {
  test('one page is drawn on each side; a turn is told once, when the page has arrived', async () => {
    const onChange = jest.fn();
    await draw(Pager, 'abcdefghij', { initialPage: 4, onChange });
    expect(drawn()).toBe('def');
    for (const page of [4, -1, 10, 5, 5]) await rest(page);
    expect(onChange.mock.calls).toEqual([[5, 4]]);
    expect(drawn()).toBe('efg');
  });

  test('what stands around the pages hears when they move, and when they rest', async () => {
    const onMove = jest.fn();
    await draw(Pager, 'abc', { onMove });
    await turn();
    await rest(1);
    expect(onMove.mock.calls).toEqual([[true], [false]]);
  });

  test('the reader stays on his page when others come, go, or are all away for a while', async () => {
    const onChange = jest.fn();
    const change = await draw(Pager, 'abcde', { initialPage: 3, onChange });
    for (const [pages, shown, at] of [
      ['xyabcde', 'cde', 5],
      ['cde', 'cde', 1],
      ['', '', undefined],
      ['abcdefg', 'cde', 3],
    ] as const) {
      await change(pages);
      expect(drawn()).toBe(shown);
      if (at !== undefined) expect(place()).toBe(at);
    }
    expect(onChange).not.toHaveBeenCalled();
  });

  test('of the pages that were left, so many as are wished stay drawn', async () => {
    await draw(Pager, 'abcdefghij', { offscreenPageLimit: 0, visitedPageLimit: 1 });
    for (const [page, shown] of [
      [5, 'af'],
      [9, 'fj'],
      [5, 'fj'],
    ] as const) {
      await rest(page);
      expect(drawn()).toBe(shown);
    }
  });

  test('pages that come after his do not stop a swipe', async () => {
    const change = await draw(Pager, 'abc', { initialPage: 1 });
    const before = container();
    scrollTo.mockClear();
    await change('abcdef');
    expect(container()).toBe(before);
    expect(scrollTo).not.toHaveBeenCalled();
  });
});

test('of thousands of pages only those near the reader have views, and each has its place', async () => {
  await render(
    <IosPager count={5000} initialPage={2500} renderPage={(page) => <Text>{page}</Text>} />,
  );
  /** Where each view begins, counted in pages. */
  const starts = () => {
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
  expect(starts().length).toBeLessThan(40);
  // Turned so fast that the pages never came to rest.
  await fireEvent.scroll(container(), { nativeEvent: { contentOffset: { x: 2520 * width } } });
  expect(starts()).toEqual(expect.arrayContaining(['2500 selected', 2519, 2520, 2521]));
  expect(starts().length).toBeLessThan(40);
});

test("Android's pages are not locked half-way, but when they rest; they are free at once", async () => {
  const { rerender } = await render(<AndroidPager count={3} renderPage={() => null} />);
  const lock = (isLocked: boolean) =>
    rerender(<AndroidPager count={3} scrollEnabled={!isLocked} renderPage={() => null} />);
  const isFree = () => container().props.scrollEnabled;
  await move('dragging');
  await lock(true);
  expect(isFree()).toBe(true);
  await move('idle');
  expect(isFree()).toBe(false);
  await lock(false);
  expect(isFree()).toBe(true);
});
