import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, NativeModules, ScrollView, StyleSheet, Text } from 'react-native';
import { PagerHold } from '../Pager/PagerHold';
import { CardSwiper } from './CardSwiper';

const side = 300;
const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

async function show(names: string, index = 0, isTurning = false) {
  scrollTo.mockClear();
  const reports: string[] = [];
  const hold = jest.fn();
  const swiperOf = (entries: string, height = 100) => (
    <PagerHold value={hold}>
      <CardSwiper
        dataSource={[...entries]}
        index={index}
        isAutoplaying={isTurning}
        width={side}
        height={height}
        ratio={0.8}
        renderRow={renderName}
        onWillChange={(name) => reports.push(`(${name})`)}
        onDidChange={(name, at, previous) => reports.push(`${name}${previous}${at}`)}
      />
    </PagerHold>
  );
  const { rerender } = await render(swiperOf(names));
  const cards = () => screen.getByTestId('cards');
  const event = (place: number) => ({
    nativeEvent: { contentOffset: { x: place * side, y: 0 }, layoutMeasurement: { width: side } },
  });
  return {
    hold,
    change: (entries: string, height?: number) => rerender(swiperOf(entries, height)),
    /** Scrolls over the places, counted in pages, and gives what was reported. */
    async swipe(...places: number[]) {
      reports.length = 0;
      for (const place of places) await fireEvent.scroll(cards(), event(place));
      return reports.join(' ');
    },
    grasp: (place: number) => fireEvent(cards(), 'scrollBeginDrag', event(place)),
    rest: (place: number) => fireEvent(cards(), 'momentumScrollEnd', event(place)),
    touch: (what: string) => fireEvent(cards(), what),
    /** Where the app has put the cards last, in pages. */
    place: () => scrollTo.mock.lastCall?.[0].x / side,
  };
}
const renderName = (name: string) => <Text>{name}</Text>;

test('it stands on its first card at once, and a screen reader finds each card once', async () => {
  const { place } = await show('abc', 1);
  expect(place()).toBe(2);
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(['a', 'b', 'c']);
  expect(screen.getAllByText(/./, { includeHiddenElements: true })).toHaveLength(5);
});

test('each swipe is reported once, over the ends too, where the card takes the place of its copy', async () => {
  const { swipe, rest, place } = await show('abc');
  expect(await swipe(1.3, 1.6, 1.89, 1.91, 2)).toBe('(b) b01');
  expect(await swipe(2.6, 3, 3.6, 4)).toBe('(c) c12 (a) a20');
  await rest(4);
  expect(place()).toBe(1);
  expect(await swipe(1, 0.9, 0.4, 0.05, 0)).toBe('(c) c02');
  await rest(0);
  expect(place()).toBe(3);
  expect(await swipe(3)).toBe('');
  // Taken back.
  expect(await swipe(2.8, 2.6, 3)).toBe('');
});

test('a quick reader passes cards without a stop, and each counts', async () => {
  const { swipe, grasp, place } = await show('abc');
  expect(await swipe(2.4, 3.2, 3.95)).toBe('b01 c12 a20');
  await grasp(3.95);
  expect(place()).toBeCloseTo(0.95);
  expect(await swipe(0.95, 1.95)).toBe('b01');
});

test('new entries are no swipe; the reader stays, or comes to the last card', async () => {
  const { change, swipe, place } = await show('abcd');
  await swipe(2, 3, 4);
  for (const [entries, page] of [
    ['efghi', 4],
    ['jk', 2],
  ] as const) {
    await change(entries);
    expect(place()).toBe(page);
    expect(await swipe(page)).toBe('');
  }
});

test('cards that become higher change nothing that leads Android to the first place again', async () => {
  const { change } = await show('abc', 1);
  const handedOver = () => JSON.stringify({ ...screen.getByTestId('cards').props, children: null });
  const before = handedOver();
  await change('abc', 200);
  expect(handedOver()).toBe(before);
});

test('cards that have turned in are drawn where they rest, else React would look for their buttons elsewhere', async () => {
  await show('abc');
  const { startListeningToAnimatedNodeValue } = NativeModules.NativeAnimatedModule;
  const [tag] = startListeningToAnimatedNodeValue.mock.lastCall;
  const placeOf = (name: string) => {
    let card = screen.getByText(name).parent;
    while (card && !StyleSheet.flatten(card.props.style)?.transform) card = card.parent;
    return card?.props.style.transform;
  };
  const current = placeOf('a');
  expect(placeOf('b')).not.toEqual(current);
  await act(
    async () => void DeviceEventEmitter.emit('onAnimatedValueUpdate', { tag, value: 2 * side }),
  );
  expect(placeOf('b')).toEqual(current);
});

test('the pages around it are held while a finger lies on it', async () => {
  const { touch, hold } = await show('abc');
  await touch('touchStart');
  expect(hold).toHaveBeenLastCalledWith(true);
  await touch('touchCancel');
  expect(hold).toHaveBeenLastCalledWith(false);
});

test('cards turn by themselves, round and round, but not under a finger; one alone stands still', async () => {
  jest.useFakeTimers();
  const { touch, place, swipe, change } = await show('abc', 1, true);
  const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
  await pass(3900);
  expect(place()).toBe(2);
  await pass(200);
  expect(place()).toBe(3);
  await swipe(3);
  await touch('touchStart');
  await pass(9000);
  expect(place()).toBe(3);
  await touch('touchEnd');
  await pass(4100);
  expect(place()).toBe(4);
  // There stands a copy of the first card, which has no neighbour.
  await swipe(3.5, 4);
  expect(place()).toBe(1);
  await change('a');
  await pass(9000);
  expect(place()).toBe(1);
  jest.useRealTimers();
});
