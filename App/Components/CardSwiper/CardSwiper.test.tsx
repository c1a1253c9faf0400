/*
 * Drives `CardSwiper` with made-up scroll and touch events, and checks which card changes it
 * reports and where it scrolls. Positions are in pages. The cards begin on page 1, with a copy of
 * the last card before them and a copy of the first one after them: for "abc" the pages 0 to 4
 * show c, a, b, c, a. Each test calls `show`, which renders one card per letter and returns the
 * helpers that act on it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, NativeModules, ScrollView, StyleSheet, Text } from 'react-native';
import { PagerLockContext } from '../Pager/PagerLockContext';
import { CardSwiper } from './CardSwiper';

const side = 300;
/**
 * All scroll views share this mock on the prototype, so `show` clears it before each rendering.
 */
const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

async function show(names: string, index = 0, isAutoplaying = false) {
  scrollTo.mockClear();
  // "(b)" means that b is about to become the current card. "b01" means that it has, coming from
  // index 0 and now at index 1.
  const reports: string[] = [];
  const setLocked = jest.fn();
  const getSwiper = (entries: string, height = 100) => (
    <PagerLockContext value={setLocked}>
      <CardSwiper
        dataSource={[...entries]}
        index={index}
        isAutoplaying={isAutoplaying}
        width={side}
        height={height}
        ratio={0.8}
        renderRow={renderName}
        onWillChange={(name) => reports.push(`(${name})`)}
        onDidChange={(name, at, previous) => reports.push(`${name}${previous}${at}`)}
      />
    </PagerLockContext>
  );
  const { rerender } = await render(getSwiper(names));
  const cards = () => screen.getByTestId('cards');
  const event = (position: number) => ({
    nativeEvent: {
      contentOffset: { x: position * side, y: 0 },
      layoutMeasurement: { width: side },
    },
  });
  return {
    setLocked,
    change: (entries: string, height?: number) => rerender(getSwiper(entries, height)),
    /** Scrolls to each position and returns the card changes that the swiper reported. Positions are in pages. */
    async swipe(...positions: number[]) {
      // Emptied in place, because the callbacks of the rendered swiper keep writing to this same
      // array.
      reports.length = 0;
      for (const position of positions) await fireEvent.scroll(cards(), event(position));
      return reports.join(' ');
    },
    startDrag: (position: number) => fireEvent(cards(), 'scrollBeginDrag', event(position)),
    settle: (position: number) => fireEvent(cards(), 'momentumScrollEnd', event(position)),
    touch: (what: string) => fireEvent(cards(), what),
    /** Returns the page to which the swiper last scrolled with `scrollTo`. */
    position: () => scrollTo.mock.lastCall?.[0].x / side,
  };
}
const renderName = (name: string) => <Text>{name}</Text>;

test('shows the initial card at once, and a screen reader finds each card only once', async () => {
  const { position } = await show('abc', 1);
  // Index 1 is on page 2, because page 0 holds the copy of the last card.
  expect(position()).toBe(2);
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(['a', 'b', 'c']);
  // Three cards and the two copies, which are hidden from screen readers.
  expect(screen.getAllByText(/./, { includeHiddenElements: true })).toHaveLength(5);
});

test('reports each swipe once, also past the ends, where it jumps from the copy to the original card', async () => {
  const { swipe, settle, position } = await show('abc');
  expect(await swipe(1.3, 1.6, 1.89, 1.91, 2)).toBe('(b) b01');
  // Page 4 shows the copy of a, so the report names index 0 as the new one, after index 2.
  expect(await swipe(2.6, 3, 3.6, 4)).toBe('(c) c12 (a) a20');
  await settle(4);
  expect(position()).toBe(1);
  expect(await swipe(1, 0.9, 0.4, 0.05, 0)).toBe('(c) c02');
  await settle(0);
  expect(position()).toBe(3);
  // The jump to the original card causes a scroll event of its own, which must not count as
  // another swipe.
  expect(await swipe(3)).toBe('');
  // The user swipes back to the same card, so the swiper reports no change.
  expect(await swipe(2.8, 2.6, 3)).toBe('');
});

test('a quick swipe past several cards reports each of them', async () => {
  const { swipe, startDrag, position } = await show('abc');
  // Each position already lies at or near the next card, so the changes come without the
  // announcements in brackets.
  expect(await swipe(2.4, 3.2, 3.95)).toBe('b01 c12 a20');
  await startDrag(3.95);
  // A drag that begins on the copy moves back by the three cards, from 3.95 to 0.95, so the user
  // can swipe on from there.
  expect(position()).toBeCloseTo(0.95);
  expect(await swipe(0.95, 1.95)).toBe('b01');
});

test("new entries don't count as a swipe; the position stays, or moves to the last card", async () => {
  const { change, swipe, position } = await show('abcd');
  await swipe(2, 3, 4);
  // Five new entries keep page 4. Two entries have no such card, so the swiper goes to their last
  // one on page 2.
  for (const [entries, page] of [
    ['efghi', 4],
    ['jk', 2],
  ] as const) {
    await change(entries);
    expect(position()).toBe(page);
    expect(await swipe(page)).toBe('');
  }
});

test("a height change doesn't change the scroll view's props, because Android would scroll back to the start", async () => {
  const { change } = await show('abc', 1);
  // The children are left out because the cards may change with the height. `JSON.stringify` also
  // drops functions, so new callbacks don't count as a difference.
  const handedOver = () => JSON.stringify({ ...screen.getByTestId('cards').props, children: null });
  const before = handedOver();
  await change('abc', 200);
  expect(handedOver()).toBe(before);
});

test('cards are re-rendered at their final position, because React Native locates pressed buttons by it', async () => {
  await show('abc');
  const { startListeningToAnimatedNodeValue } = NativeModules.NativeAnimatedModule;
  // The swiper listens to an animated value. Its tag lets the test send the event with which the
  // native side would report a new scroll position.
  const [tag] = startListeningToAnimatedNodeValue.mock.lastCall;
  const getTransform = (name: string) => {
    let card = screen.getByText(name).parent;
    // The transform sits on a view around the text, so the search goes up to the nearest ancestor
    // that has one.
    while (card && !StyleSheet.flatten(card.props.style)?.transform) card = card.parent;
    return card?.props.style.transform;
  };
  const current = getTransform('a');
  expect(getTransform('b')).not.toEqual(current);
  await act(
    async () => void DeviceEventEmitter.emit('onAnimatedValueUpdate', { tag, value: 2 * side }),
  );
  // At an offset of two pages b is the current card, so it must have the transform that a had at
  // the start.
  expect(getTransform('b')).toEqual(current);
});

test('locks the surrounding pager while it is touched', async () => {
  const { touch, setLocked } = await show('abc');
  await touch('touchStart');
  expect(setLocked).toHaveBeenLastCalledWith(true);
  // A cancelled touch must release the lock as well, or the surrounding pager would stay locked.
  await touch('touchCancel');
  expect(setLocked).toHaveBeenLastCalledWith(false);
});

test('advances automatically and continues after the last card, but not while touched or with a single card', async () => {
  jest.useFakeTimers();
  const { touch, position, swipe, change } = await show('abc', 1, true);
  const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
  // The swiper is still on its page after 3900 ms and has advanced after 4100 ms, so the interval
  // lies between the two.
  await pass(3900);
  expect(position()).toBe(2);
  await pass(200);
  expect(position()).toBe(3);
  // The mocked `scrollTo` moves nothing, so the test itself sends the scroll event for the new
  // page.
  await swipe(3);
  await touch('touchStart');
  await pass(9000);
  expect(position()).toBe(3);
  await touch('touchEnd');
  // After the touch ends, the swiper advances again within 4100 ms, although much more time passed
  // during the touch.
  await pass(4100);
  expect(position()).toBe(4);
  // Page 4 is a copy of the first card, so the swiper jumps to the original on page 1.
  await swipe(3.5, 4);
  expect(position()).toBe(1);
  // With a single card the swiper returns to page 1 and stays there.
  await change('a');
  await pass(9000);
  expect(position()).toBe(1);
  jest.useRealTimers();
});
