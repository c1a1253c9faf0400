import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { type FlatListInstance, ScrollView, Text } from 'react-native';
import { List } from '@/Components/List/List';
import { createVisibilityTracker } from '@/Lists';
import type { TextRow } from './textRows';
import { useScrollToComments } from './useScrollToComments';

const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

const rows: TextRow[] = ['header', 'block', 'comments'].map((section) => ({
  section,
  at: 0,
  element: <Text>{section}</Text>,
}));
const visibility = createVisibilityTracker();
const list = createRef<FlatListInstance>();

function Page() {
  const { scrolling, showComments } = useScrollToComments({ list, rows, visibility });
  return (
    <>
      <Text onPress={showComments}>press</Text>
      <List ref={list} {...scrolling} data={rows} renderItem={({ item }) => item.element} />
    </>
  );
}

beforeEach(async () => {
  jest.useFakeTimers();
  scrollTo.mockClear();
  visibility.setVisible(true);
  await render(<Page />);
  await fireEvent.press(screen.getByText('press'));
});

const wait = () => act(() => jest.advanceTimersByTimeAsync(500));
const withProp = (name: string) => screen.root?.parent?.queryAll(({ props }) => props[name]) ?? [];

/** All rows get this height, and the list hears of it. */
async function grow(height: number) {
  for (const [at, cell] of withProp('onFocusCapture').entries()) {
    const layout = { x: 0, y: at * height, width: 360, height };
    await fireEvent(cell, 'layout', { nativeEvent: { layout } });
  }
  for (const list of withProp('onContentSizeChange')) {
    await fireEvent(list, 'contentSizeChange', 360, rows.length * height);
  }
}

test('the way to the comments waits for the rows above them, and goes on while these grow', async () => {
  await wait();
  expect(scrollTo).not.toHaveBeenCalled();
  for (const height of [100, 300]) {
    await grow(height);
    await wait();
    expect(scrollTo).toHaveBeenLastCalledWith({ y: 2 * height, animated: false });
  }
  await wait();
  await grow(500);
  await wait();
  expect(scrollTo).toHaveBeenCalledTimes(2);
});

test.each(['scrollBeginDrag', 'touchMove', 'wheel'])(
  'who goes his own way is not called back: %s',
  async (way) => {
    await grow(100);
    await wait();
    for (const list of withProp('onContentSizeChange')) await fireEvent(list, way, {});
    await grow(300);
    await wait();
    expect(scrollTo).toHaveBeenCalledTimes(1);
  },
);
