/*
 * Runs the real `WebPage` on a simulated web view and compares what the user sees with what the
 * simulation holds. A history is plain data: a first path, a network state and steps as strings,
 * which `runHistory` looks up in a table of actions and checks one by one. After the last step, it
 * turns the network on and expects the page to come back within a few retries. Fixed examples also
 * check the URL reported last. Random histories come from seeds, so a fault can be repeated and
 * its history shortened. Both tests need the fake clock that `mockPlatform` installs first.
 */
import { render } from '@testing-library/react-native';
import { act, createRef } from 'react';
import { AppState, Text } from 'react-native';
import { createSeededRandom } from '@/Store/createSeededRandom';
import { retryFailedRequests } from '../Network/autoRetry';
import { pages, setWebViewSimulation, WebViewSimulation } from './mockWebView';
import { type PageHandle, type PageState, WebPage } from './webPage';

jest.unmock('./webPage');
jest.mock('../os', () => ({ os: 'android' }));
// Jest hoists this call above the imports, so the factory has to load the mock itself instead of
// using an imported name.
jest.mock('react-native-webview', () => ({
  WebView: jest.requireActual<typeof import('./mockWebView')>('./mockWebView').MockWebView,
}));

/** How many random histories to test on each platform. */
const HISTORIES = Number(process.env.HISTORIES ?? 300);
const ORIGIN = 'https://a.example';

/**
 * `first` is a path on `ORIGIN`. Each step is a name from the `run` table, followed by a space and
 * an argument if it takes one, e.g. `link /2` or `back`.
 */
type History = {
  first: string;
  network: WebViewSimulation['network'];
  hasLoadingView: boolean;
  hasCache: boolean;
  steps: string[];
};

/** Returns a function that generates numbers from 0 to 1, the same sequence for the same seed. */
function createRandom(seed: number) {
  // `pick` relies on results below 1: with exactly 1, its index would be one past the end of the
  // list.
  const random = createSeededRandom(seed);
  return () => random(1_000_000) / 1_000_000;
}

/**
 * Steps are picked with equal odds per entry, so repeating an entry makes it more frequent: `back`
 * is three times as likely as `forward`.
 */
const allSteps = [
  ...Object.keys(pages).map((path) => `link ${path}`),
  ...['#part', '/missing', '/toOtherApp'].map((path) => `link ${path}`),
  ...['/paid', '/paid', '/1'].map((path) => `form ${path}`),
  ...['back', 'back', 'back', 'forward', 'touch', 'retry', 'kill', 'kill', 'kill'],
  ...['network off', 'network off', 'network hangs', 'network on', 'network on'],
  ...['wait 1', 'wait 5', 'wait 70', 'wait 200'],
];

function createHistory(random: () => number): History {
  const pick = <Item,>(items: readonly Item[]) =>
    items[Math.floor(random() * items.length)] as Item;
  // The properties draw from the same generator in this order. Adding, removing or moving a draw
  // gives every seed a different history. The number of steps is 1 to 7: a draw of 0.5 gives 1 +
  // floor(3.5) = 4.
  return {
    first: pick(['/1', '/1', '/missing', '/pushes', '/redirects', '/redirectsLate', '/posts']),
    network: pick(['on', 'on', 'on', 'off', 'hangs']),
    hasLoadingView: random() < 0.6,
    hasCache: random() < 0.5,
    steps: Array.from({ length: 1 + Math.floor(random() * 7) }, () => pick(allSteps)),
  };
}

/** Runs the steps in a mocked WebView. Returns the first fault, if any, and the URL that was reported last. */
async function runHistory(os: 'android' | 'ios', history: History, seed: number) {
  // The simulation gets its own generator, started anew from the seed, so running the same history
  // again gives it the same numbers.
  const world = new WebViewSimulation(os, createRandom(seed), history.hasCache);
  setWebViewSimulation(world);
  // Set this before rendering, so that the first request already meets this network state.
  world.network = history.network;
  const page = createRef<PageHandle>();
  let reported: PageState | undefined;
  let hasFailed = false;
  const { toJSON, unmount } = await render(
    <WebPage
      ref={page}
      source={{ uri: ORIGIN + history.first }}
      label=""
      loadingView={history.hasLoadingView ? <Text>LOADING</Text> : undefined}
      failureView={<Text>FAILED</Text>}
      onNavigationStateChange={(state) => {
        reported = state;
      }}
      onFailure={(failed) => {
        hasFailed = failed;
      }}
    />,
  );

  // The covers come first, because a page below them can be loaded and still be invisible. Without
  // a web view, `isUnmounted` defaults to true, which gives 'blank'.
  const getVisibleView = () => {
    const covers = JSON.stringify(toJSON());
    if (covers.includes('FAILED')) return 'failed';
    if (covers.includes('LOADING')) return 'loading';
    const { document, isUnmounted = true } = world.view ?? {};
    if (isUnmounted || !document || document.stage === 'started') return 'blank';
    return document.isSystemError ? "the system's error page" : 'page';
  };
  const touch = () => {
    if (getVisibleView() === 'page') act(() => world.view?.touch());
  };
  // Jumps from timer to timer and lets the simulation settle in between, as each timer can start
  // new loads. The last jump can pass `end`: if the only timer is due in 5 seconds, `wait 1` takes
  // 5 seconds. Without timers, the clock stands still.
  const wait = (seconds: number) => {
    const end = Date.now() + seconds * 1000;
    world.settle();
    while (jest.getTimerCount() > 0 && Date.now() < end) {
      act(() => jest.advanceTimersToNextTimer());
      world.settle();
    }
  };
  const setNetwork = (network: WebViewSimulation['network']) => {
    world.setNetwork(network);
    // The simulation must have its new state before this call, or the retried requests would still
    // meet the old network.
    if (network === 'on') act(retryFailedRequests);
  };
  const run: Record<string, (argument: string) => void> = {
    link(to) {
      if (getVisibleView() !== 'page') return;
      touch();
      // Replaces an anchor that is already there: on `/1#part`, the step `link #part` leads to
      // `/1#part` again, not to `/1#part#part`.
      if (to.startsWith('#')) world.view?.push(`${world.view.document?.url.split('#')[0]}${to}`);
      else world.view?.open(ORIGIN + to, 'click', 'new');
    },
    form(to) {
      if (getVisibleView() !== 'page') return;
      touch();
      world.view?.submit(ORIGIN + to);
    },
    // Relies on what the page has reported, not on the simulation, as a parent component knows
    // only that. A wrong `canGoBack` is caught by `check`.
    back: () => reported?.canGoBack && act(() => page.current?.goBack()),
    forward: () => reported?.canGoForward && act(() => page.current?.goForward()),
    touch,
    retry: () => getVisibleView() === 'failed' && act(() => page.current?.retry()),
    kill() {
      const { document, isUnmounted = true } = world.view ?? {};
      if (document && !isUnmounted) world.view?.kill();
    },
    network: (to) => setNetwork(to as WebViewSimulation['network']),
    wait: (seconds) => wait(Number(seconds)),
  };

  // Compares the visible view, the reported state and the simulation. Faults gather in a set of
  // the simulation, which keeps the order of insertion, so the first one found is returned.
  // Conditions with `load` exclude moments when the page and the reports may still differ.
  const check = () => {
    const { view, faults } = world;
    const seen = getVisibleView();
    if (seen === "the system's error page") faults.add(seen);
    const isUsed = view?.document?.isTouched && !view.isUnmounted;
    if (os === 'ios' && seen === 'failed' && isUsed) faults.add('a page that was used is covered');
    const isPainted = view?.document?.stage !== 'started' && !view?.document?.isSystemError;
    // The loading view is legitimate in all these cases, so only a painted page with nothing under
    // way counts as wrongly covered.
    const isLoading = view?.load || view?.loadsNothing || view?.isUnmounted;
    if (seen === 'loading' && view?.document && isPainted && !isLoading) {
      faults.add('the loading view covers a painted page');
    }
    const isRedirecting = view?.load?.type === 'other' && view.document?.stage === 'started';
    if (os === 'ios' && seen === 'failed' && isRedirecting && !view.isUnmounted) {
      faults.add('an error covers a page that redirects');
    }
    if (seen === 'page' && view?.document && !view.load) {
      const { url, status, isFromCache } = view.document;
      // iOS doesn't report a new anchor while a request is pending that opens another app.
      if (reported?.url !== url && !view.loadsNothing) faults.add('another URL is reported');
      if (reported?.loading) faults.add('the title is not reported');
      // iOS doesn't report the error again for pages from its cache.
      if (status >= 400 && !isFromCache && !hasFailed) faults.add('an HTTP error is not reported');
      if (status < 400 && hasFailed && !view.hasFailed)
        faults.add('a good page is reported as failed');
    }
    // This also holds while a view covers the page. `at` is the position in the history: at 0
    // there is nothing to go back to, at 1 there is.
    if (view?.document && !view.load && !view.isUnmounted) {
      if (reported?.canGoBack !== view.at > 0) faults.add('a wrong `canGoBack` is reported');
    }
    const isFirstLoading = view?.load && !view.document && !view.isUnmounted;
    // Applies only to histories with a loading view, which should be visible instead of the
    // failure view during the first load.
    if (seen === 'failed' && history.hasLoadingView && isFirstLoading) {
      faults.add('a page that is still loading is reported as failed');
    }
    if (!view || view.isUnmounted) {
      if (reported?.canGoBack) faults.add('a page without a web view can go back');
    }
    return [...faults][0];
  };

  world.settle();
  // The first page can already show a fault before any step. The loop then ends at once, which
  // lets `shortenHistory` remove all steps.
  let fault = check();
  for (const step of history.steps) {
    if (fault) break;
    const [name = '', argument = ''] = step.split(' ');
    world.startStep(name !== 'network' && name !== 'wait');
    // A name that isn't in the table is skipped silently, so a misspelled step in an example does
    // nothing.
    run[name]?.(argument);
    world.settle();
    // Timers without a delay.
    act(() => jest.advanceTimersByTime(0));
    // The timers that have just run can have started loads, so settle again before checking.
    world.settle();
    fault = check();
  }
  // Whatever has happened before, the page must recover once the network works. Up to 4 rounds of
  // retrying and waiting are allowed. `run.retry` does nothing unless the failure view is visible,
  // so a round can also be a mere wait.
  if (!fault) {
    world.startStep(false);
    world.hasFlakyPages = false;
    setNetwork('on');
    wait(100);
    for (let presses = 0; presses < 4 && getVisibleView() !== 'page'; presses++) {
      world.startStep(true);
      run.retry?.('');
      wait(100);
    }
    fault = check();
    // `??=` keeps a fault that `check` has found, as it says more than the fact that no page is
    // visible.
    if (getVisibleView() !== 'page') fault ??= `the page never loads: ${getVisibleView()}`;
    const { url = ORIGIN, isTouched } = world.view?.document ?? {};
    // Paths without an entry in `pages` give an empty action, so they never count as a redirect.
    const [when, what, to = ''] = pages[new URL(url).pathname]?.action ?? [];
    const isRedirect = what === 'open' && when !== 'later' && !pages[to]?.redirect;
    // On iOS, a visible page stays if the next page fails.
    if (os === 'android' && isRedirect && !isTouched) fault ??= 'a redirect is not retried';
  }
  await unmount();
  // The random test runs many histories on one fake clock. Timers left over from this one would
  // fire during the next and keep its `wait` going.
  jest.clearAllTimers();
  return { fault, url: reported?.url };
}

/** Removes all steps that aren't needed to reproduce the fault. */
async function shortenHistory(
  os: 'android' | 'ios',
  history: History,
  seed: number,
  fault: string,
) {
  // Tries to leave out one step at a time and starts over with the first shorter history that has
  // the same fault. Another fault doesn't count, as it would explain something else. Each round
  // removes one step, so 7 steps need at most 7 + 6 + … + 1 = 28 runs.
  for (const index of history.steps.keys()) {
    const shorter = { ...history, steps: history.steps.toSpliced(index, 1) };
    if ((await runHistory(os, shorter, seed)).fault === fault)
      return shortenHistory(os, shorter, seed, fault);
  }
  // No single step can be left out any more, though leaving out several at once might still work.
  return history;
}

const mockPlatform = (os: 'android' | 'ios') => {
  // Changes the property of the mocked module, so it affects code that reads `os` from there
  // later, not values copied before.
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', os);
  jest.useFakeTimers();
  AppState.currentState = 'active';
};

/**
 * Each example starts at `/1` and lists its platforms separated by a space; each platform becomes
 * a test. The last item is the path reported at the end, after the recovery phase with its
 * retries, not right after the last step.
 */
const examples: [name: string, platforms: string, steps: string[], url: string][] = [
  [
    'a retry returns to the form if its response has expired',
    'android',
    ['link /2', 'form /paid', 'back', 'forward', 'retry'],
    '/2',
  ],
  [
    'a retry after "back" has failed returns to the page before it',
    'android',
    ['link /2', 'link /results', 'network off', 'back', 'network on', 'retry'],
    '/results',
  ],
  [
    'a killed page opens again if it has changed its URL before its first paint',
    'android ios',
    ['link /pushesAtOnce', 'kill'],
    '/pushesAtOnce/2',
  ],
  ['a killed response to a form opens again', 'android ios', ['form /results', 'kill'], '/results'],
  [
    'a killed page opens again at its `pushState` URL after "back"',
    'android ios',
    ['link /pushes', 'link /2', 'back', 'kill'],
    '/pushes/2',
  ],
  [
    'an error covers a page whose connection has broken before its first paint',
    'android ios',
    ['link /interrupted', 'wait 5', 'retry'],
    '/1',
  ],
  [
    '"back" returns to the previous pages, even if an error covers the current one',
    'android ios',
    ['link /2', 'link /interrupted', 'wait 5', 'back', 'back'],
    '/1',
  ],
  [
    'a page that redirects stays until the next page has loaded',
    'android ios',
    ['link /redirectsToSlow', 'wait 5'],
    '/slow',
  ],
  [
    'a link to an anchor does not hide an HTTP error',
    'android ios',
    ['link /missing', 'link #part'],
    '/missing#part',
  ],
];

test.each(
  examples.flatMap(([name, platforms, steps, url]) =>
    platforms.split(' ').map((os) => ({ name, os: os as 'android' | 'ios', steps, url })),
  ),
)('$os: $name', async ({ os, steps, url }) => {
  mockPlatform(os);
  const history = { first: '/1', network: 'on', hasLoadingView: true, hasCache: false } as const;
  expect(await runHistory(os, { ...history, steps }, 1)).toEqual({
    fault: undefined,
    url: ORIGIN + url,
  });
});

// Collects faults instead of stopping at the first, so all seeds run. The time limit grows with
// the number of histories: 300 get 30,000 milliseconds.
test.each(['android', 'ios'] as const)(
  '%s: after random events, the user always sees the page, a loading view or a working retry button',
  async (os) => {
    mockPlatform(os);
    const shortest = new Map<string, History>();
    for (let seed = 1; seed <= HISTORIES; seed++) {
      const history = createHistory(createRandom(seed));
      const { fault } = await runHistory(os, history, seed);
      const known = fault && shortest.get(fault);
      // Once a fault is known with at most one step, skip further histories that show it, as
      // shortening them costs many runs and gains next to nothing.
      if (!fault || (known && known.steps.length <= 1)) continue;
      const short = await shortenHistory(os, history, seed, fault);
      if (!known || short.steps.length < known.steps.length) shortest.set(fault, short);
    }
    // If this fails, the difference shows each fault with the shortest history found for it, ready
    // to be copied into `examples`.
    expect(Object.fromEntries(shortest)).toEqual({});
  },
  HISTORIES * 100,
);
