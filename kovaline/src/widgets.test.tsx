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

let mockIsInWindow = true;
jest.mock('@/Platform/Display/fullVisibility', () => ({
  observeFullVisibility: (_: unknown, tell: (isInside: boolean) => void) => {
    const timer = setInterval(() => tell(mockIsInWindow), 100);
    return () => clearInterval(timer);
  },
}));
const scrollTo: jest.Mock = Reflect.get(ScrollView, 'prototype').scrollTo;

beforeEach(() => {
  jest.useFakeTimers({ now: 5000 });
  mockIsInWindow = true;
});

/** Milliseconds go by. */
const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

/** The site offers these entrances and cards from now on. */
async function offer(names: string) {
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
  ZabroAppWidgetManager.init({ appVersion: '1', bucketId: '', env: 'testcase', testResp });
  await act(async () => HomePageEntranceManager.requestEntrances());
  await pass(0);
}

const namesOf = (hidden = false) =>
  screen
    .queryAllByRole('button', { includeHiddenElements: hidden })
    .map(({ props }) => props.accessibilityLabel)
    .join('');

/** Keeps what a widget tells, each as its action and the values of its payload. */
function listen() {
  const told: string[] = [];
  const tell = (action: string, payload: object) =>
    told.push([action, ...Object.values(payload)].join('/'));
  return { told, tell };
}

const turnTo = (page: number) =>
  fireEvent.scroll(screen.getByTestId('cards'), {
    nativeEvent: { contentOffset: { x: page * Metrics.SCREEN_WIDTH, y: 0 } },
  });

test.each([
  ['a', 'aa'],
  ['bc', 'bc'],
  ['abc', 'abcabc'],
  ['abcd', 'abcd'],
  ['abcde', 'abcdeabcde'],
])('entrances %s make the pages %s, also when they come late', async (names, pages) => {
  await offer('');
  await render(<PromotionEntranceWidget isOnScreen />);
  await pass(0);
  expect(namesOf()).toBe('');
  await offer(names);
  expect(namesOf()).toBe(pages);
});

test('the pages turn while they are seen; each entrance is reported once, each tap after it has opened', async () => {
  const { told, tell } = listen();
  await offer('xyz');
  const widget = (isOnScreen: boolean) => (
    <PromotionEntranceWidget
      isOnScreen={isOnScreen}
      onItemPress={({ url }) => told.push(`open ${url}`)}
      trackerEvent={({ e_c, e_a, payload }) => tell(`${e_c} ${e_a}`, payload)}
    />
  );
  const { rerender } = await render(widget(true));
  const turns = async () => {
    scrollTo.mockClear();
    // The app draws in between.
    await pass(200);
    await pass(4100);
    return scrollTo.mock.calls.filter(([to]) => to.animated).length;
  };
  expect(await turns()).toBe(1);
  await rerender(widget(false));
  expect(await turns()).toBe(0);
  await rerender(widget(true));
  mockIsInWindow = false;
  expect(await turns()).toBe(0);

  jest.setSystemTime(7);
  for (const page of [2, 3, 4]) await turnTo(page);
  const [one] = screen.getAllByRole('button', { name: 'y' });
  if (one) await fireEvent.press(one);
  const [x, y, z] = [...'xyz'].map((name, at) =>
    ['', name.charCodeAt(0), name, `zabro://${name}`, at, true].join('/'),
  );
  const reached = 'promotion_entrance reach_promotion';
  expect(told).toEqual([
    `${reached}/5000${x}`,
    `${reached}/5000${y}`,
    `${reached}/7${z}`,
    'open zabro://y',
    `promotion_entrance click_promotion/7${y}`,
  ]);
});

test('each visit reaches the entrances once, when they are seen; a row that comes back is no visit', async () => {
  const { told, tell } = listen();
  await offer('mn');
  const show = () =>
    render(
      <PromotionEntranceWidget
        isOnScreen
        onTrackerEvent={({ e_a, payload }) => tell(e_a, payload)}
      />,
    );
  const reached = async () => {
    await pass(200);
    return told.splice(0).map((one) => one.split('/')[3]);
  };
  const { unmount } = await show();
  expect(await reached()).toEqual(['m', 'n']);
  await unmount();
  await show();
  expect(await reached()).toEqual([]);
  HomePageEntranceManager.resetImpressions();
  expect(await reached()).toEqual(['m', 'n']);
  mockIsInWindow = false;
  await pass(200);
  HomePageEntranceManager.resetImpressions();
  expect(await reached()).toEqual([]);
  mockIsInWindow = true;
  expect(await reached()).toEqual(['m', 'n']);
});

test('newer entrances take the place of those that nobody has looked at yet', async () => {
  const { told, tell } = listen();
  mockIsInWindow = false;
  await offer('ab');
  await render(
    <PromotionEntranceWidget
      isOnScreen
      onTrackerEvent={({ e_a, payload }) => tell(e_a, payload)}
    />,
  );
  await pass(200);
  await offer('cd');
  mockIsInWindow = true;
  await pass(200);
  await offer('ef');
  expect(namesOf()).toBe('cd');
  expect(told.map((one) => one.split('/')[3]).join('')).toBe('abcd');
});

test('services are reported when a new list of them has been seen', async () => {
  const { told, tell } = listen();
  await offer('pq');
  await render(<ServiceEntranceWidget onTrackerEvent={({ e_a, payload }) => tell(e_a, payload)} />);
  await pass(300);
  expect(told).toEqual([]);
  await offer('p');
  jest.setSystemTime(7);
  await pass(300);
  await fireEvent.press(screen.getByRole('button', { name: 'p' }));
  expect(told.map((one) => one.replace(/\/\d+/, ''))).toEqual([
    'reach_service/112/p/zabro://p/0/row',
    'click_service/112/p/zabro://p/0/row',
  ]);
});

test('all card widgets show the set that was asked for last, and lose it together', async () => {
  const { told, tell } = listen();
  await offer('k');
  const cards = (isSecondThere: boolean) =>
    [1, 2].map(
      (place) =>
        (place === 1 || isSecondThere) && (
          <Kovaline
            key={place}
            sourceId={`set ${place}`}
            sourceType="type"
            isCurrentListItem
            isCurrentScreen={place === 1}
            onWidgetPressed={({ title }) => told.push(`open ${title}`)}
            onTrackerEvent={({ category, action, payload }) =>
              tell(`${category} ${action}`, payload)
            }
          />
        ),
    );
  const { rerender } = await render(<View>{cards(true)}</View>);
  await pass(50);
  // Of the second the reader sees nothing.
  expect(namesOf()).toBe('k go');
  jest.setSystemTime(7);
  await fireEvent.press(screen.getByText('go'));
  expect(told).toEqual(['open k', 'kovaline click_service/7/107/k/tag/zabro://k/0/k/set 1']);
  await rerender(<View>{cards(false)}</View>);
  expect(namesOf()).toBe('');
});
