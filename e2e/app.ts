import { existsSync } from 'node:fs';
import { after, afterEach, before, beforeEach } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';
import type { Fault } from '../sandbox/backends.ts';
import { startSandbox } from '../sandbox/server.ts';
import { launchChromium } from '../scripts/chromium.ts';
import { slowDownClock } from './slowDownClock.ts';

export type Phone = {
  width?: number;
  height?: number;
  dark?: boolean;
  language?: 'zh-CN' | 'zh-TW';
  os?: 'android' | 'ios';
  /** Version of the operating system. Defaults to the newest. */
  version?: string;
  /** Installs `page.clock`, so that the test can control the app's time. */
  hasFakeClock?: boolean;
  /** If true, the app may ask the user about autoplay. Otherwise autoplay is disabled. */
  hasAutoplayQuestion?: boolean;
  /** Runs in the browser before the app. */
  initScript?: () => void;
};

type ReceivedRequest = {
  service: string;
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: unknown;
  at: number;
};

/**
 * Starts one sandbox and one browser for all tests of a file:
 *
 *   const { open, sandbox } = setUpBrowserTests();
 *   test('…', async () => {
 *     const app = await open({ width: 360 });
 *     await app.page.getByText('主页').click();
 *   });
 *
 * The sandbox is reset before each test. Wait for visible changes or received requests, never for a fixed time.
 */
export function setUpBrowserTests(...browserSettings: string[]) {
  let browser: Browser;
  let server: Awaited<ReturnType<typeof startSandbox>>;
  before(async () => {
    if (!existsSync('dist/web')) throw new Error('No web build found: see docs/recipes.md');
    server = await startSandbox({ port: 0, webRoot: 'dist/web' });
    browser = await launchChromium(...browserSettings);
  });
  beforeEach(() => sandbox.reset());
  // Close all apps, as they would send requests to the sandbox during the next test.
  afterEach(async () => {
    await waitForBrowserClose(Promise.all(browser.contexts().map((context) => context.close())));
  });
  after(async () => {
    await waitForBrowserClose(browser?.close());
    await server?.close();
  });

  const callSandbox = async (call: string, body: unknown = {}) => {
    const response = await fetch(`${server.url}/_sandbox/${call}`, {
      method: 'POST',
      body: JSON.stringify(body),
    });
    if (!response.ok) throw new Error(`The sandbox rejected ${call}: ${await response.text()}`);
  };
  const sandbox = {
    reset: () => callSandbox('reset'),
    faults: (fault: Fault) => callSandbox('faults', fault),
    /** Holds matching responses until `release()` is called. The app cancels its requests after 10 seconds. */
    hold: async (fault: Fault) => {
      await callSandbox('faults', { ...fault, isHeld: true });
      return sandbox.release;
    },
    /** Sends all held responses, and stops holding new ones. */
    release: () => callSandbox('release'),
    config: (config: object) => callSandbox('config', config),
    content: (content: object) => callSandbox('content', content),
    /** Adds an activity to a member's feed. The feed "broadcast" reaches all members. */
    activity: (feed: string, accountId: string, activity: object) =>
      callSandbox('activity', { feed, accountId, activity }),
    /** The cookies of web pages, by host and name. */
    getCookies: async (): Promise<object> => (await fetch(`${server.url}/_sandbox/cookies`)).json(),
    setCookies: (cookies: object) => callSandbox('cookies', cookies),
    requests: async (service?: string, path = ''): Promise<ReceivedRequest[]> => {
      const all: ReceivedRequest[] = await (await fetch(`${server.url}/_sandbox/requests`)).json();
      return all.filter(
        (request) => (!service || request.service === service) && request.path.startsWith(path),
      );
    },
  };

  /** Opens the app in a new browser context with empty storage. */
  const open = async (phone: Phone = {}) => {
    const { width = 390, height = 844, dark = false, language = 'zh-CN' } = phone;
    const { os = 'android', version, hasFakeClock, hasAutoplayQuestion, initScript } = phone;
    const context = await browser.newContext({
      viewport: { width, height },
      deviceScaleFactor: 2,
      hasTouch: true,
      colorScheme: dark ? 'dark' : 'light',
      locale: language,
    });
    context.setDefaultTimeout(TIMEOUT);
    const page = await context.newPage();
    if (hasFakeClock) await page.clock.install();
    else if (SLOWNESS > 1) await slowDownApp(page);
    if (!hasAutoplayQuestion) await page.addInitScript(disableAutoplay);
    if (initScript) await page.addInitScript(initScript);
    await page.goto(`${server.url}/?os=${os}${version ? `&version=${version}` : ''}`);
    return { page, context, ...createAppTestHelpers(page) };
  };
  return { open, sandbox };
}

/** Waits 10 seconds at most, because Chromium can't close while it asks whether a `tel:` link may open. */
const waitForBrowserClose = (closing?: Promise<unknown>) =>
  Promise.race([closing, pause(10_000, undefined, { ref: false })]);

/** Runs in the browser before the app. Disables autoplay as soon as the app has created its store. */
function disableAutoplay() {
  if (window !== top) return;
  let app: typeof window.app;
  Object.defineProperty(window, 'app', {
    configurable: true,
    get: () => app,
    set(handles: typeof app) {
      app = handles;
      // After a reload, the user's stored setting overwrites this value.
      app.dispatch({ type: 'TOGGLE_AUTO_PLAY', enableAutoPlay: false });
    },
  });
}

/** Slows down the app's clock and its CSS animations. */
async function slowDownApp(page: Page) {
  await page.addInitScript(slowDownClock, SLOWNESS);
  const session = await page.context().newCDPSession(page);
  await session.send('Animation.enable');
  await session.send('Animation.setPlaybackRate', { playbackRate: 1 / SLOWNESS });
}

/** Returns functions that read the app's state and control the app through `window.app`. */
function createAppTestHelpers(page: Page) {
  /** Reads a part of the Redux state as plain data: `state('app.bucketId')`. */
  const state = (path: string): Promise<unknown> =>
    page.evaluate(
      (keys) =>
        keys.reduce<unknown>(
          (value, key) => (value as Record<string, unknown> | undefined)?.[key],
          JSON.parse(JSON.stringify(window.app.getState())),
        ),
      path.split('.'),
    );
  return {
    state,
    /** Waits until this screen is focused. May miss a screen that closes automatically. */
    waitForScreen: (routeName: string) =>
      until(
        () => state('navigation.currentRouteName'),
        (current) => current === routeName,
      ),
    /** Pauses the app's clock one minute ahead, because `pauseAt()` rejects times that have already passed. */
    pauseClock: () => page.clock.pauseAt(Date.now() + 60_000),
    dispatch: (action: { type: string; [field: string]: unknown }) =>
      page.evaluate((sent) => void window.app.dispatch(sent), action),
    device: <Name extends keyof typeof window.app.device>(
      name: Name,
      ...args: Parameters<(typeof window.app.device)[Name]>
    ) =>
      page.evaluate(
        ([method, values]) =>
          (window.app.device[method] as (...all: unknown[]) => unknown)(...(values as unknown[])),
        [name, args] as const,
      ),
  };
}

/** With 4, one second of the app's time takes four real seconds, so the machine seems faster to the app. */
const SLOWNESS = Number(process.env.SLOWNESS ?? 1);

/** Timeout of all waits, in milliseconds. Long, because a busy machine needs more time. */
const TIMEOUT = 60_000;

/** Reads a value again and again until it meets the condition, and returns it. */
export async function until<Value>(
  read: () => Promise<Value>,
  isMet: (value: Value) => boolean,
): Promise<Value> {
  const end = Date.now() + TIMEOUT;
  for (;;) {
    const value = await read();
    if (isMet(value)) return value;
    if (Date.now() > end)
      throw new Error(`Timeout. Last value: ${`${JSON.stringify(value)}`.slice(0, 500)}`);
    await pause(50);
  }
}
