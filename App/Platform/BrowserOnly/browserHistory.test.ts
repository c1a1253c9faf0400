/**
 * Runs the history module against a model of the browser's history, in which entry 0 is the page
 * before the app. Clicks decide which entries "back" stops at, and each navigation moves the
 * position at once but delivers `popstate` in a later microtask. The module keeps its state in
 * top-level variables and reads the user agent when it loads, so each test must call `mockBrowser`
 * first and then require a fresh copy.
 */
type Browser = 'Firefox' | 'Safari';
type Entry = { state: unknown; isActivated: boolean };

/** Mocks the browser history after the user has opened the app from another page. */
function mockBrowser(browser: Browser) {
  const earlier: Entry = { state: null, isActivated: true };
  const entries: Entry[] = [earlier, { state: null, isActivated: false }];
  const listeners: Record<string, (event: object) => void> = {};
  let at = 1;
  let isClicking = false;
  /**
   * Whether the user had clicked in the current entry before the last navigation. In Firefox, new entries inherit this.
   */
  let wasActivated = false;
  const navigateTo = (to: number) => {
    at = to;
    // Updated only on navigation, not on a click. In Firefox, entries pushed right after the first
    // click therefore don't count as activated until the app has gone back and added them again.
    wasActivated = entries[at]?.isActivated ?? false;
    const { state } = entries[at] ?? {};
    queueMicrotask(() => listeners.popstate?.({ state }));
  };
  // "Back" skips entries that were added without a user gesture.
  const skipEntries = (from: number) => {
    let to = from;
    while (to > 0 && !entries[to]?.isActivated) to--;
    return to;
  };
  Object.assign(globalThis, {
    addEventListener: (
      type: string,
      listen: (event: object) => void,
      options?: object | boolean,
    ) => {
      const before = listeners[type];
      const isOnce = typeof options === 'object';
      // Each type has one function that calls the older listeners first. An options object is
      // taken to mean `once`, so the older function is put back when the event fires.
      listeners[type] = (event) => {
        if (isOnce && before) listeners[type] = before;
        before?.(event);
        listen(event);
      };
    },
    history: {
      get state() {
        return entries[at]?.state;
      },
      pushState: (state: unknown) => {
        entries.length = at + 1;
        entries.push({ state, isActivated: browser === 'Firefox' ? wasActivated : isClicking });
        at++;
        // Browsers keep at most 50 entries and drop the oldest.
        if (entries.length <= 50) return;
        // With 50 entries, a push makes 51 and moves the position to 50. Dropping the oldest
        // shifts all the others, so the position returns to 49.
        entries.shift();
        at--;
      },
      go: (steps: number) => queueMicrotask(() => at + steps >= 0 && navigateTo(at + steps)),
    },
  });
  jest.replaceProperty(globalThis, 'navigator', { userAgent: `${browser}/1` } as Navigator);
  return {
    hasLeft: () => entries[at] === earlier,
    reload() {
      // The entries and their states stay, as in a real reload.
      for (const type in listeners) delete listeners[type];
      jest.resetModules();
    },
    click() {
      const entry = entries[at];
      // In Firefox a click activates the current entry. In Safari it doesn't, but entries pushed
      // during the click are activated.
      if (entry) entry.isActivated = browser === 'Firefox' || entry.isActivated;
      isClicking = true;
      listeners.click?.({});
      isClicking = false;
    },
    back() {
      if (browser === 'Firefox') navigateTo(skipEntries(at - 1));
      else navigateTo(entries[at]?.isActivated ? at - 1 : Math.max(0, skipEntries(at) - 1));
    },
  };
}

beforeEach(() => jest.resetModules());

const waitForEvents = () => new Promise((resolve) => setTimeout(resolve));

test.each(['Firefox', 'Safari'] as const)(
  'in %s each press of "back" closes one thing, even two quick presses, and the last one leaves the app',
  async (browser) => {
    const { click, back, hasLeft } = mockBrowser(browser);
    const { onBrowserBack } =
      jest.requireActual<typeof import('./browserHistory.web')>('./browserHistory.web');
    let open = 0;
    onBrowserBack(() => open > 0 && open-- > 0);
    // Fourteen is more than the ten dummy entries, so the module has to add new ones on the way
    // back.
    for (; open < 14; open++) {
      click();
      await waitForEvents();
    }
    // Both navigations happen before the first `popstate` arrives, yet each must close one thing:
    // 14 becomes 12.
    back();
    back();
    await waitForEvents();
    expect(open).toBe(12);
    while (open > 0) {
      const before = open;
      back();
      await waitForEvents();
      expect([open, hasLeft()]).toEqual([before - 1, false]);
    }
    back();
    await waitForEvents();
    expect(hasLeft()).toBe(true);
  },
);

test('in Firefox "back" works if the first click opens a menu over an iframe, also after a reload', async () => {
  const { click, back, hasLeft, reload } = mockBrowser('Firefox');
  const openMenu = async () => {
    const { preventIframeBackNavigation, onBrowserBack } =
      jest.requireActual<typeof import('./browserHistory.web')>('./browserHistory.web');
    const open = ['page', 'menu'];
    onBrowserBack(() => {
      const closed = open.pop();
      if (closed === 'menu') uncover();
      return closed !== undefined;
    });
    click();
    // Called before the browser has gone back, so it relies on the depth of 20 that
    // `recreateDummyHistoryEntries` sets in advance.
    const uncover = preventIframeBackNavigation();
    await waitForEvents();
    return open;
  };
  await openMenu();
  // The second run starts at depth 30: 10 entries from launch, 10 for the page and 10 for the
  // menu.
  reload();
  const open = await openMenu();
  for (const left of [['page'], []]) {
    back();
    await waitForEvents();
    expect([open, hasLeft()]).toEqual([left, false]);
  }
  back();
  await waitForEvents();
  expect(hasLeft()).toBe(true);
});
