// Runs on whatever Node the machine has (20 or later): installs what is missing, then hands over to
// the pinned Node, which runs TypeScript as it is.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = join(dirname(fileURLToPath(import.meta.url)), '..');
const modules = join(root, 'node_modules');
const bin = join(modules, '.bin');
// Its package brings it by a script, which some machines refuse to run.
const program = join(bin, 'node');

if (!isInstalled()) {
  console.log('Installing packages …');
  const quietly = ['--loglevel=error', '--no-audit', '--no-fund'];
  const { status } = spawnSync('npm', ['ci', '--include=dev', ...quietly], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status !== 0) process.exit(status ?? 1);
  if (!existsSync(program)) {
    console.error(
      'npm has left out the Node of this project. Run: npm rebuild node --ignore-scripts=false',
    );
    process.exit(1);
  }
}

/** Whoever installed it: npm ends by listing what is there. What only other systems need is not. */
function isInstalled() {
  const list = join(modules, '.package-lock.json');
  if (!existsSync(list) || !existsSync(program)) return false;
  const packagesOf = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;
  const { '': _, ...wanted } = packagesOf(join(root, 'package-lock.json'));
  const held = packagesOf(list);
  return Object.entries(wanted).every(([path, { version, optional }]) =>
    held[path] ? held[path].version === version : optional,
  );
}

const [command, ...rest] = process.argv.slice(2);
// Scripts are modules; the packages of the app are not all.
const quiet = '--disable-warning=MODULE_TYPELESS_PACKAGE_JSON';
const child = spawn(program, [join(root, 'scripts', `${command}.ts`), ...rest], {
  cwd: root,
  stdio: 'inherit',
  env: {
    ...process.env,
    PATH: `${bin}:${process.env.PATH}`,
    NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} ${quiet}`,
    EXPO_NO_TELEMETRY: '1',
    // The settings in `.env` are for phones: nothing here may reach the publisher's servers.
    EXPO_NO_DOTENV: '1',
  },
});
// The child gets Ctrl-C from the terminal itself; this process only waits for it to end.
process.on('SIGINT', () => {});
const end = () => child.kill('SIGTERM');
process.on('SIGTERM', end);
// When npm is ended, its shell goes without a word to this process, which then has another parent.
const { ppid } = process;
setInterval(() => process.ppid !== ppid && end(), 500).unref();
child.on('exit', (code, signal) => process.exit(signal ? 0 : (code ?? 1)));
