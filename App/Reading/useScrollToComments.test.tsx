import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { type FlatListInstance, ScrollView, Text } from 'react-native';
import { List } from '@/Components/List/List';
import { createVisibility } from '@/Lists';
import type { TextRow } from './textRows';
import { useScrollToComments } from './useScrollToComments';

const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

const rows: TextRow[] = ['header', 'block', 'comments'].map((section) => ({
  section,
  at: 0,
  element: <Text>{section}</Text>,
}));
const visibility = createVisibility();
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

test('the way to the comments waits for the rows above them, and goes on while these grow', async () => {
  jest.useFakeTimers();
  visibility.setSeen(true);
  await render(<Page />);
  const wait = () => act(() => jest.advanceTimersByTimeAsync(500));
  /** All rows get this height, and the list hears of it. */
  const grow = async (height: number) => {
    const [box] = screen.root?.parent?.queryAll(({ props }) => props.onContentSizeChange) ?? [];
    const cells = screen.root?.parent?.queryAll(({ props }) => props.onFocusCapture) ?? [];
    for (const [at, cell] of cells.entries()) {
      const layout = { x: 0, y: at * height, width: 360, height };
      await fireEvent(cell, 'layout', { nativeEvent: { layout } });
    }
    if (box) await fireEvent(box, 'contentSizeChange', 360, rows.length * height);
  };
  await fireEvent.press(screen.getByText('press'));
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
