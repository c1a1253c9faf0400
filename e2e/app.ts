import { existsSync } from 'node:fs';
import { after, afterEach, before, beforeEach } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';
import { startSandbox } from '../sandbox/server.ts';
import { launch } from '../scripts/chromium.ts';
import { slowTime } from './slowTime.ts';

export type Phone = {
  width?: number;
  height?: number;
  dark?: boolean;
  language?: 'zh-CN' | 'zh-TW';
  os?: 'android' | 'ios';
  /** Of its system; the newest without it. */
  version?: string;
  /** The journey moves its clock, by `page.clock`. */
  isClockSteered?: boolean;
  /** Runs in the browser before the app. */
  prepare?: () => void;
};

type Received = {
  service: string;
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: unknown;
  at: number;
};

/**
 * One journey file has one sandbox and one browser:
 *
 *   const { open, sandbox } = journey();
 *   test('…', async () => {
 *     const app = await open({ width: 360 });
 *     await app.page.getByText('主页').click();
 *   });
 *
 * Each test begins with the sandbox as at its start. Journeys wait for what the reader sees or for
 * what the sandbox was asked, never for time.
 */
export function journey(...browserSettings: string[]) {
  let browser: Browser;
  let served: Awaited<ReturnType<typeof startSandbox>>;
  before(async () => {
    if (!existsSync('dist/web')) throw new Error('there is no web build: see docs/recipes.md');
    served = await startSandbox({ port: 0, webRoot: 'dist/web' });
    browser = await launch(...browserSettings);
  });
  beforeEach(() => sandbox.reset());
  // A phone that stays on goes on asking the sandbox, in the middle of the next journey.
  afterEach(async () => {
    await closed(Promise.all(browser.contexts().map((context) => context.close())));
  });
  after(async () => {
    await closed(browser?.close());
    await served?.close();
  });

  const steer = async (call: string, body: unknown = {}) => {
    const answer = await fetch(`${served.url}/_sandbox/${call}`, {
      method: 'POST',
      body: JSON.stringify(body),
    });
    if (!answer.ok) throw new Error(`sandbox refused ${call}: ${await answer.text()}`);
  };
  const sandbox = {
    reset: () => steer('reset'),
    faults: (fault: object) => steer('faults', fault),
    config: (config: object) => steer('config', config),
    content: (content: object) => steer('content', content),
    /** Sends it into a member's feed, or into those of all who follow "broadcast". */
    activity: (feed: string, accountId: string, activity: object) =>
      steer('activity', { feed, accountId, activity }),
    requests: async (service?: string, path = ''): Promise<Received[]> => {
      const all: Received[] = await (await fetch(`${served.url}/_sandbox/requests`)).json();
      return all.filter(
        (one) => (!service || one.service === service) && one.path.startsWith(path),
      );
    },
  };

  /** A phone of its own, with empty storage. */
  const open = async (phone: Phone = {}) => {
    const { width = 390, height = 844, dark = false, language = 'zh-CN' } = phone;
    const { os = 'android', version, isClockSteered = false, prepare } = phone;
    const context = await browser.newContext({
      viewport: { width, height },
      deviceScaleFactor: 2,
      hasTouch: true,
      colorScheme: dark ? 'dark' : 'light',
      locale: language,
    });
    context.setDefaultTimeout(PATIENCE);
    const page = await context.newPage();
    if (isClockSteered) await page.clock.install();
    else if (SLOWNESS > 1) await slowDown(page);
    if (prepare) await page.addInitScript(prepare);
    await page.goto(`${served.url}/?os=${os}${version ? `&version=${version}` : ''}`);
    return { page, context, ...steeringOf(page) };
  };
  return { open, sandbox };
}

/** A browser that asks whether it may call may close nothing until it is told. It ends with this process. */
const closed = (closing?: Promise<unknown>) =>
  Promise.race([closing, pause(10_000, undefined, { ref: false })]);

/** Fades and slides of the browser's own have no clock that a page could change. */
async function slowDown(page: Page) {
  await page.addInitScript(slowTime, SLOWNESS);
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.enable');
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 / SLOWNESS });
}

/** The app's own handles, there for journeys only. */
function steeringOf(page: Page) {
  /** A part of the state as plain data, by its path: `state('app.bucketId')`. */
  const state = (path: string): Promise<unknown> =>
    page.evaluate(
      (steps) =>
        steps.reduce<unknown>(
          (held, step) => (held as Record<string, unknown> | undefined)?.[step],
          JSON.parse(JSON.stringify(window.app.getState())),
        ),
      path.split('.'),
    );
  return {
    state,
    /** Waits until the screen of this route is in front. */
    isAt: (routeName: string) =>
      until(
        () => state('navigation.currentRouteName'),
        (current) => current === routeName,
      ),
    dispatch: (action: { type: string; [field: string]: unknown }) =>
      page.evaluate((one) => void window.app.dispatch(one), action),
    device: <Name extends keyof typeof window.app.device>(
      name: Name,
      ...args: Parameters<(typeof window.app.device)[Name]>
    ) =>
      page.evaluate(
        ([operation, given]) =>
          (window.app.device[operation] as (...all: unknown[]) => unknown)(...(given as unknown[])),
        [name, args] as const,
      ),
  };
}

/** `SLOWNESS=4` plays the journeys as on a machine four times as fast. */
const SLOWNESS = Number(process.env.SLOWNESS ?? 1);

/** In milliseconds. What holds at last holds sooner on a fast machine. */
const PATIENCE = 60_000;

/** Waits until a condition about more than one page holds. */
export async function until<Value>(
  read: () => Promise<Value>,
  holds: (value: Value) => boolean,
): Promise<Value> {
  const end = Date.now() + PATIENCE;
  for (;;) {
    const value = await read();
    if (holds(value)) return value;
    if (Date.now() > end)
      throw new Error(`still not so: ${`${JSON.stringify(value)}`.slice(0, 500)}`);
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
}
