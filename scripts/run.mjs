// Runs on whatever Node the machine has (20 or later): installs what is missing, then hands over to
// the pinned Node, which runs TypeScript as it is.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync, symlinkSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = join(dirname(fileURLToPath(import.meta.url)), '..');
const modules = join(root, 'node_modules');
const bin = join(modules, '.bin');
const program = join(bin, 'node');
const read = (file) => JSON.parse(readFileSync(file, 'utf8'));

if (!isInstalled()) {
  console.log('Installing packages …');
  const whole = ['--include=dev', '--include=optional'];
  // As in `.npmrc`, which the environment outranks.
  const asMeant = ['--no-legacy-peer-deps', '--no-engine-strict'];
  const quietly = ['--loglevel=error', '--no-audit', '--no-fund'];
  const { status } = spawnSync('npm', ['ci', ...whole, ...asMeant, ...quietly], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status !== 0) process.exit(status ?? 1);
  if (!hasOwnNode()) {
    // npm takes a package that broke off for one that this machine does without.
    console.error('The Node of this project did not come. Try again.');
    process.exit(1);
  }
}

/** npm takes the one package of several that fits the machine. Before 11.6 it leaves out the link to it. */
function hasOwnNode() {
  if (existsSync(program)) return true;
  const { optionalDependencies } = read(join(root, 'package.json'));
  const own = Object.keys(optionalDependencies).find((name) => existsSync(join(modules, name)));
  if (own) symlinkSync(join('..', own, 'bin/node'), program);
  return own !== undefined;
}

/** Whoever installed it: npm ends by listing what is there. What only other systems need is not. */
function isInstalled() {
  const list = join(modules, '.package-lock.json');
  if (!existsSync(list) || !hasOwnNode()) return false;
  const { '': _, ...wanted } = read(join(root, 'package-lock.json')).packages;
  const held = read(list).packages;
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
    // Each tool sets its own.
    NODE_ENV: undefined,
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
