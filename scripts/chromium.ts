import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium as playwright } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const headlessShell = 'chromium-headless-shell';

/** Commands that install Chromium and a Chinese font. */
const packageManagers: Record<string, string> = {
  'apt-get': `apt-get update -qq && apt-get install -y -qq chromium ${headlessShell} fonts-noto-cjk`,
  apk: 'apk add chromium font-noto-cjk',
  dnf: 'dnf install -y chromium google-noto-sans-cjk-fonts',
};

/** Returns the path of Chromium. Installs it if necessary. */
async function getChromiumPath(): Promise<string> {
  const found = findExecutable(...names);
  if (found) return found;
  console.log('Installing Chromium …');
  const manager = findPackageManager();
  if (manager) {
    runShellCommand(packageManagers[manager] ?? '');
    const installed = findExecutable(...names);
    if (installed) return installed;
  }
  runShellCommand('playwright-core install chromium');
  return playwright.executablePath();
}

/**
 * Returns the path of the headless shell, with which the end-to-end tests take 40 % less time. Installs the shell if
 * possible; otherwise returns the path of Chromium. Benchmarks use Chromium, which renders sooner.
 */
export async function getHeadlessChromiumPath(): Promise<string> {
  const chromium = await getChromiumPath();
  if (!findExecutable(headlessShell) && findPackageManager() === 'apt-get') {
    console.log("Looking for Chromium's headless shell …");
    // Debian offers the headless shell, but Ubuntu doesn't.
    const isOffered = `apt-get update -qq; apt-cache show ${headlessShell} >/dev/null 2>&1`;
    runShellCommand(`${isOffered} && apt-get install -y -qq ${headlessShell}`);
  }
  return findExecutable(headlessShell) ?? chromium;
}

/** Starts the browser for end-to-end tests and benchmarks. */
export const launchChromium = async (...args: string[]) =>
  playwright.launch({
    executablePath: process.env.CHROMIUM ?? (await getChromiumPath()),
    // With site isolation, touches in a sandboxed iframe arrive at the wrong position.
    args: ['--disable-site-isolation-trials', ...args],
    // Show scrollbars, as desktop browsers do.
    ignoreDefaultArgs: ['--hide-scrollbars'],
  });

const folders = (process.env.PATH ?? '').split(delimiter);

const findExecutable = (...wanted: string[]) =>
  wanted.flatMap((name) => folders.map((folder: string) => join(folder, name))).find(existsSync);

/** Returns the name of the package manager, if the user may install packages. */
const findPackageManager = () =>
  process.getuid?.() === 0
    ? Object.keys(packageManagers).find((name) => findExecutable(name))
    : undefined;

const runShellCommand = (command: string) =>
  spawnSync(command, {
    shell: true,
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  });
