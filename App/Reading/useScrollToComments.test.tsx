/*
 * Runs the hook in a real list with fake timers and checks where and how often it scrolls. Each
 * test starts after the press that requests the comments, then alternates simulated layouts with
 * waits.
 */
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
  index: 0,
  element: <Text>{section}</Text>,
}));
const visibility = createVisibilityTracker();
const list = createRef<FlatListInstance>();

function Page() {
  const { scrollProps, showComments } = useScrollToComments({ list, rows, visibility });
  return (
    <>
      <Text onPress={showComments}>press</Text>
      <List ref={list} {...scrollProps} data={rows} renderItem={({ item }) => item.element} />
    </>
  );
}

beforeEach(async () => {
  // The fake timers must be in place before the press, which starts the hook's interval.
  jest.useFakeTimers();
  scrollTo.mockClear();
  visibility.setVisible(true);
  await render(<Page />);
  await fireEvent.press(screen.getByText('press'));
});

/**
 * Lasts one tick of the hook's 500 ms interval, so it allows at most one scroll.
 */
const wait = () => act(() => jest.advanceTimersByTimeAsync(500));
const findByProp = (name: string) =>
  screen.root?.parent?.queryAll(({ props }) => props[name]) ?? [];

/** Simulates the layout event that reports this height for each row. */
async function setRowHeight(height: number) {
  // With a height of 100, the comments at index 2 start at y = 200.
  for (const [at, cell] of findByProp('onFocusCapture').entries()) {
    const layout = { x: 0, y: at * height, width: 360, height };
    await fireEvent(cell, 'layout', { nativeEvent: { layout } });
  }
  for (const list of findByProp('onContentSizeChange')) {
    await fireEvent(list, 'contentSizeChange', 360, rows.length * height);
  }
}

test('scrolls when the rows above the comments have been measured, and again while they grow', async () => {
  // No row has been measured yet, so this attempt fails and the hook tries again at the next tick.
  await wait();
  expect(scrollTo).not.toHaveBeenCalled();
  for (const height of [100, 300]) {
    await setRowHeight(height);
    await wait();
    expect(scrollTo).toHaveBeenLastCalledWith({ y: 2 * height, animated: false });
  }
  // A tick without a layout change ends the request, so the growth to 500 must not cause a third
  // scroll.
  await wait();
  await setRowHeight(500);
  await wait();
  expect(scrollTo).toHaveBeenCalledTimes(2);
});

test.each(['touchStart', 'scrollBeginDrag', 'wheel'])(
  'stops when the user touches or scrolls the list: %s',
  async (event) => {
    await setRowHeight(100);
    await wait();
    for (const list of findByProp('onContentSizeChange')) await fireEvent(list, event, {});
    // If the event had not cancelled the request, this growth would cause a second scroll, to y =
    // 600.
    await setRowHeight(300);
    await wait();
    expect(scrollTo).toHaveBeenCalledTimes(1);
  },
);
