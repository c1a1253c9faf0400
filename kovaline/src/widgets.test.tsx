/*
 * Renders the widgets with mocked responses and compares their buttons and tracked events with
 * expected strings. `loadEntrances` feeds a list to the managers, before the first render or later
 * to replace it, and `recordEvents` collects what the widgets report. The clock is fake and
 * visibility comes from a polling mock, so a test has to advance time before a change of
 * `mockIsVisible` reaches a widget. The managers are imported once for all tests, so each test
 * loads its own list first.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, View } from 'react-native';
import {
  HomePageEntranceManager,
  Kovaline,
  PromotionEntranceWidget,
  ServiceEntranceWidget,
  ZabroAppWidgetManager,
} from '.';
import { Metrics } from './WidgetTheme';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use an outer variable only if the
 * name starts with `mock`. The value is read when the interval fires, long after this line has
 * run.
 */
let mockIsVisible = true;
jest.mock('@/Platform/Display/fullVisibility', () => ({
  observeFullVisibility: (_: unknown, onChange: (isVisible: boolean) => void) => {
    // Reports the current value every 100 ms, even if it hasn't changed. After a test flips
    // `mockIsVisible`, a wait of 200 ms therefore includes at least one report of the new value.
    const timer = setInterval(() => onChange(mockIsVisible), 100);
    return () => clearInterval(timer);
  },
}));
/**
 * This mock sits on the prototype, so calls from different scroll views add up until `mockClear`.
 */
const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

beforeEach(() => {
  jest.useFakeTimers({ now: 5000 });
  mockIsVisible = true;
});

/**
 * The async variant also lets promises settle between timers, and `act` applies the resulting
 * state updates before the test continues.
 */
const advanceTime = (milliseconds: number) =>
  act(() => jest.advanceTimersByTimeAsync(milliseconds));

/** Loads a mocked response with one promotion, one service and one card for each letter of `names`. */
async function loadEntrances(names: string) {
  const items = [...names].map((title) => ({
    id: title.charCodeAt(0),
    title,
    url: `zabro://${title}`,
    isPinned: true,
  }));
  const testResp = {
    ok: true,
    data: {
      data: {
        'zabro:main:promotion_entrance': { items },
        'zabro:main:service_entrance': { items },
        serviceName: names,
        destinations: items.map((item) => ({ ...item, serviceName: 'tag', buttonText: 'go' })),
      },
    },
  } as const;
  // The response must be set before the request that it answers.
  ZabroAppWidgetManager.init({ appVersion: '1', bucketId: '', env: 'testcase', testResp });
  await act(async () => HomePageEntranceManager.requestEntrances());
  await advanceTime(0);
}

const getButtonNames = (hidden = false) =>
  screen
    .queryAllByRole('button', { includeHiddenElements: hidden })
    .map(({ props }) => props.accessibilityLabel)
    .join('');

/** Records tracked events as "action/value/value…". */
function recordEvents() {
  const events: string[] = [];
  const record = (action: string, payload: object) =>
    events.push([action, ...Object.values(payload)].join('/'));
  return { events, record };
}

const scrollToPage = (page: number) =>
  fireEvent.scroll(screen.getByTestId('cards'), {
    nativeEvent: { contentOffset: { x: page * Metrics.SCREEN_WIDTH, y: 0 } },
  });

// An odd number of items is expected twice, which makes the total even: 'abc' becomes six buttons,
// while 'bc' stays at two.
test.each([
  ['a', 'aa'],
  ['bc', 'bc'],
  ['abc', 'abcabc'],
  ['abcd', 'abcd'],
  ['abcde', 'abcdeabcde'],
])('the entrances %s fill the pages %s, also if they load late', async (names, pages) => {
  // Mounts the widget with an empty list, so that the real items arrive only after the first
  // render.
  await loadEntrances('');
  await render(<PromotionEntranceWidget isOnScreen />);
  await advanceTime(0);
  expect(getButtonNames()).toBe('');
  await loadEntrances(names);
  expect(getButtonNames()).toBe(pages);
});

test('the carousel autoplays while visible; it reports each impression once, and each tap after `onItemPress`', async () => {
  const { events, record } = recordEvents();
  await loadEntrances('xyz');
  const widget = (isOnScreen: boolean) => (
    <PromotionEntranceWidget
      isOnScreen={isOnScreen}
      onItemPress={({ url }) => events.push(`open ${url}`)}
      trackerEvent={({ e_c, e_a, payload }) => record(`${e_c} ${e_a}`, payload)}
    />
  );
  const { rerender } = await render(widget(true));
  const countPageChanges = async () => {
    scrollTo.mockClear();
    // First let the carousel render, which starts or stops its autoplay. Then wait for one page change.
    await advanceTime(200);
    await advanceTime(4100);
    // Counts only animated scrolls, so a jump without animation is not taken for a page change.
    return scrollTo.mock.calls.filter(([to]) => to.animated).length;
  };
  expect(await countPageChanges()).toBe(1);
  await rerender(widget(false));
  expect(await countPageChanges()).toBe(0);
  await rerender(widget(true));
  // `isOnScreen` is true again here, so this checks that the visibility report alone stops the
  // autoplay.
  mockIsVisible = false;
  expect(await countPageChanges()).toBe(0);

  // Moves the clock without firing timers. Events from here on carry 7 instead of 5000, which
  // shows that z was reported later than x and y.
  jest.setSystemTime(7);
  for (const page of [2, 3, 4]) await scrollToPage(page);
  // Three items are rendered twice, so there are several buttons named 'y'.
  const [one] = screen.getAllByRole('button', { name: 'y' });
  if (one) await fireEvent.press(one);
  const [x, y, z] = [...'xyz'].map((name, at) =>
    ['', name.charCodeAt(0), name, `zabro://${name}`, at, true].join('/'),
  );
  const reached = 'promotion_entrance reach_promotion';
  expect(events).toEqual([
    `${reached}/5000${x}`,
    `${reached}/5000${y}`,
    `${reached}/7${z}`,
    'open zabro://y',
    `promotion_entrance click_promotion/7${y}`,
  ]);
});

test('impressions are reported once, also after a remount, until `resetImpressions`', async () => {
  const { events, record } = recordEvents();
  await loadEntrances('mn');
  const show = () =>
    render(
      <PromotionEntranceWidget
        isOnScreen
        onTrackerEvent={({ e_a, payload }) => record(e_a, payload)}
      />,
    );
  const reached = async () => {
    await advanceTime(200);
    // `splice(0)` empties the list, so each call returns only the events since the previous one.
    // The fields are action, time, ID and title, so index 3 of `reach_promotion/…/109/m/…` is 'm'.
    return events.splice(0).map((one) => one.split('/')[3]);
  };
  const { unmount } = await show();
  expect(await reached()).toEqual(['m', 'n']);
  await unmount();
  await show();
  expect(await reached()).toEqual([]);
  HomePageEntranceManager.resetImpressions();
  expect(await reached()).toEqual(['m', 'n']);
  mockIsVisible = false;
  // Lets the widget learn that it is hidden before the reset. Otherwise it could still count as
  // visible and report at once.
  await advanceTime(200);
  HomePageEntranceManager.resetImpressions();
  expect(await reached()).toEqual([]);
  mockIsVisible = true;
  expect(await reached()).toEqual(['m', 'n']);
});

test('newer entrances replace the shown ones only until the user has seen them', async () => {
  const { events, record } = recordEvents();
  mockIsVisible = false;
  await loadEntrances('ab');
  await render(
    <PromotionEntranceWidget
      isOnScreen
      onTrackerEvent={({ e_a, payload }) => record(e_a, payload)}
    />,
  );
  await advanceTime(200);
  // Arrives while the widget is hidden, so it may replace 'ab'. The next list comes after 200 ms
  // of visibility and must not replace 'cd'.
  await loadEntrances('cd');
  mockIsVisible = true;
  await advanceTime(200);
  await loadEntrances('ef');
  expect(getButtonNames()).toBe('cd');
  expect(events.map((one) => one.split('/')[3]).join('')).toBe('abcd');
});

test('impressions of services are reported for a new list', async () => {
  const { events, record } = recordEvents();
  await loadEntrances('pq');
  await render(
    <ServiceEntranceWidget onTrackerEvent={({ e_a, payload }) => record(e_a, payload)} />,
  );
  await advanceTime(300);
  expect(events).toEqual([]);
  // 'p' was already in the first list, but it is expected to be reported now because the list is
  // new.
  await loadEntrances('p');
  jest.setSystemTime(7);
  await advanceTime(300);
  await fireEvent.press(screen.getByRole('button', { name: 'p' }));
  // Without the `g` flag, only the first number is removed. That is the time, which depends on the
  // timers, so the ID 112 stays.
  expect(events.map((one) => one.replace(/\/\d+/, ''))).toEqual([
    'reach_service/112/p/zabro://p/0/row',
    'click_service/112/p/zabro://p/0/row',
  ]);
});

test('all card widgets share the card set that was requested last', async () => {
  const { events, record } = recordEvents();
  await loadEntrances('k');
  // Without the second widget, the array holds `false` in its place. The first one keeps its key
  // and stays mounted.
  const cards = (hasSecondWidget: boolean) =>
    [1, 2].map(
      (index) =>
        (index === 1 || hasSecondWidget) && (
          <Kovaline
            key={index}
            sourceId={`set ${index}`}
            sourceType="type"
            isCurrentListItem
            isCurrentScreen={index === 1}
            onWidgetPressed={({ title }) => events.push(`open ${title}`)}
            onTrackerEvent={({ category, action, payload }) =>
              record(`${category} ${action}`, payload)
            }
          />
        ),
    );
  const { rerender } = await render(<View>{cards(true)}</View>);
  await advanceTime(50);
  // Only the first widget renders cards, because the second widget is on another screen.
  expect(getButtonNames()).toBe('k go');
  jest.setSystemTime(7);
  await fireEvent.press(screen.getByText('go'));
  // The values include the clock's 7, the ID 107 of 'k', and the source of the pressed widget,
  // although 'set 2' was mounted last.
  expect(events).toEqual(['open k', 'kovaline click_service/7/107/k/tag/zabro://k/0/k/set 1']);
  await rerender(<View>{cards(false)}</View>);
  expect(getButtonNames()).toBe('');
});
