type Browser = 'Firefox' | 'Safari';
type Entry = { state: unknown; isTouched: boolean };

/** The reader comes from another page and opens the app. Each browser passes over untouched entries in its own way. */
function visit(browser: Browser) {
  const earlier: Entry = { state: null, isTouched: true };
  const entries: Entry[] = [earlier, { state: null, isTouched: false }];
  const listeners: Record<string, (event: object) => void> = {};
  let at = 1;
  let isClicking = false;
  /** What Firefox hands on to the entries that a page adds: it is told when the page arrives at one. */
  let wasTouched = false;
  const arrive = (to: number) => {
    at = to;
    wasTouched = entries[at]?.isTouched ?? false;
    const { state } = entries[at] ?? {};
    queueMicrotask(() => listeners.popstate?.({ state }));
  };
  const untouched = (from: number) => {
    let to = from;
    while (to > 0 && !entries[to]?.isTouched) to--;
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
        entries.push({ state, isTouched: browser === 'Firefox' ? wasTouched : isClicking });
        at++;
        // Browsers keep no more. What falls off is lost.
        if (entries.length <= 50) return;
        entries.shift();
        at--;
      },
      go: (steps: number) => queueMicrotask(() => at + steps >= 0 && arrive(at + steps)),
    },
  });
  jest.replaceProperty(globalThis, 'navigator', { userAgent: `${browser}/1` } as Navigator);
  return {
    hasLeft: () => entries[at] === earlier,
    reload() {
      for (const type in listeners) delete listeners[type];
      jest.resetModules();
    },
    click() {
      const entry = entries[at];
      if (entry) entry.isTouched = browser === 'Firefox' || entry.isTouched;
      isClicking = true;
      listeners.click?.({});
      isClicking = false;
    },
    back() {
      if (browser === 'Firefox') arrive(untouched(at - 1));
      else arrive(entries[at]?.isTouched ? at - 1 : Math.max(0, untouched(at) - 1));
    },
  };
}

beforeEach(() => jest.resetModules());

const settled = () => new Promise((resolve) => setTimeout(resolve));

test.each(['Firefox', 'Safari'] as const)(
  'in %s each press of "back" closes one thing, also two at once, and the last one leaves',
  async (browser) => {
    const { click, back, hasLeft } = visit(browser);
    const { onBrowserBack } =
      jest.requireActual<typeof import('./browserHistory.web')>('./browserHistory.web');
    let open = 0;
    onBrowserBack(() => open > 0 && open-- > 0);
    for (; open < 14; open++) {
      click();
      await settled();
    }
    back();
    back();
    await settled();
    expect(open).toBe(12);
    while (open > 0) {
      const before = open;
      back();
      await settled();
      expect([open, hasLeft()]).toEqual([before - 1, false]);
    }
    back();
    await settled();
    expect(hasLeft()).toBe(true);
  },
);

test('in Firefox a first touch that opens something over a web page leaves nothing in the way, nor after a reload', async () => {
  const { click, back, hasLeft, reload } = visit('Firefox');
  const openMenu = async () => {
    const { coverFrame, onBrowserBack } =
      jest.requireActual<typeof import('./browserHistory.web')>('./browserHistory.web');
    const open = ['page', 'menu'];
    onBrowserBack(() => {
      const closed = open.pop();
      if (closed === 'menu') uncover();
      return closed !== undefined;
    });
    click();
    const uncover = coverFrame();
    await settled();
    return open;
  };
  await openMenu();
  reload();
  const open = await openMenu();
  for (const left of [['page'], []]) {
    back();
    await settled();
    expect([open, hasLeft()]).toEqual([left, false]);
  }
  back();
  await settled();
  expect(hasLeft()).toBe(true);
});
