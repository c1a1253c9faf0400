// Starts a script with the project's own Node, which can run TypeScript. This file runs with Node 20 or newer.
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
  const allPackages = ['--include=dev', '--include=optional'];
  // Pass the settings of `.npmrc` as flags, too, because environment variables override `.npmrc`, but not flags.
  const npmSettings = ['--no-legacy-peer-deps', '--no-engine-strict'];
  const quietFlags = ['--loglevel=error', '--no-audit', '--no-fund'];
  const { status } = spawnSync('npm', ['ci', ...allPackages, ...npmSettings, ...quietFlags], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status !== 0) process.exit(status ?? 1);
  if (!hasOwnNode()) {
    // npm reports success even if the download of an optional package failed.
    console.error('Installing the Node version of this project failed. Try again.');
    process.exit(1);
  }
}

/** npm before 11.6 doesn't link the project's Node in `node_modules/.bin`, so this function creates the link. */
function hasOwnNode() {
  if (existsSync(program)) return true;
  const { optionalDependencies } = read(join(root, 'package.json'));
  const nodePackage = Object.keys(optionalDependencies).find((name) =>
    existsSync(join(modules, name)),
  );
  if (nodePackage) symlinkSync(join('..', nodePackage, 'bin/node'), program);
  return nodePackage !== undefined;
}

/**
 * Compares the installed packages with `package-lock.json`. Optional packages of other platforms may be
 * missing.
 */
function isInstalled() {
  const list = join(modules, '.package-lock.json');
  if (!existsSync(list) || !hasOwnNode()) return false;
  const { '': _, ...required } = read(join(root, 'package-lock.json')).packages;
  const installed = read(list).packages;
  return Object.entries(required).every(([path, { version, optional }]) =>
    installed[path] ? installed[path].version === version : optional,
  );
}

const [command, ...rest] = process.argv.slice(2);
// Hides Node's warning about modules in packages without a `type`.
const disabledWarning = '--disable-warning=MODULE_TYPELESS_PACKAGE_JSON';
const child = spawn(program, [join(root, 'scripts', `${command}.ts`), ...rest], {
  cwd: root,
  stdio: 'inherit',
  env: {
    ...process.env,
    PATH: `${bin}:${process.env.PATH}`,
    // Each tool sets `NODE_ENV` itself.
    NODE_ENV: undefined,
    NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} ${disabledWarning}`,
    EXPO_NO_TELEMETRY: '1',
    // The settings in `.env` are for phone builds. Here, nothing may send requests to the publisher's servers.
    EXPO_NO_DOTENV: '1',
  },
});
// Ignore Ctrl-C, so that this process exits after its child process, which also receives Ctrl-C.
process.on('SIGINT', () => {});
const end = () => child.kill('SIGTERM');
process.on('SIGTERM', end);
// Stop the child process if npm is killed. npm's shell doesn't forward the signal, but the parent process ID changes.
const { ppid } = process;
setInterval(() => process.ppid !== ppid && end(), 500).unref();
child.on('exit', (code, signal) => process.exit(signal ? 0 : (code ?? 1)));
