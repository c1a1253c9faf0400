import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium as playwright } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** How systems install the browser together with letters for Chinese texts. */
const packageManagers: Record<string, string> = {
  'apt-get':
    'apt-get update -qq && apt-get install -y -qq chromium chromium-headless-shell fonts-noto-cjk',
  apk: 'apk add chromium font-noto-cjk',
  dnf: 'dnf install -y chromium google-noto-sans-cjk-fonts',
};

/** The Chromium on the PATH; else one that is installed now. */
export async function getChromium(): Promise<string> {
  const found = findOnPath(...names);
  if (found) return found;
  console.log('Installing Chromium …');
  const manager =
    process.getuid?.() === 0 && Object.keys(packageManagers).find((name) => findOnPath(name));
  if (manager) {
    runShellCommand(packageManagers[manager] ?? '');
    const installed = findOnPath(...names);
    if (installed) return installed;
  }
  runShellCommand('playwright-core install chromium');
  return playwright.executablePath();
}

/** Journeys cost a browser without a window a quarter less work; those that readers have draw sooner. */
export async function getChromiumForTests(): Promise<string> {
  const whole = await getChromium();
  return findOnPath('chromium-headless-shell') ?? whole;
}

/** The browser for journeys and measurements. */
export const launch = async (...args: string[]) =>
  playwright.launch({
    executablePath: process.env.CHROMIUM ?? (await getChromium()),
    // In a process of its own, a sandboxed frame gets touches where they were not made.
    args: ['--disable-site-isolation-trials', ...args],
    // Readers with a mouse have them.
    ignoreDefaultArgs: ['--hide-scrollbars'],
  });

const folders = (process.env.PATH ?? '').split(delimiter);

const findOnPath = (...wanted: string[]) =>
  wanted.flatMap((name) => folders.map((folder: string) => join(folder, name))).find(existsSync);

const runShellCommand = (command: string) =>
  spawnSync(command, {
    shell: true,
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  });
