import {
  existsSync,
  globSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { type Outcome, runProgram } from './process.ts';

const exportApp = (...args: string[]) => runProgram('expo', ['export', ...args]);

/** Makes Chromium compile all functions while the file loads, so that the first article opens faster. */
const COMPILE_ALL_FUNCTIONS = '//# allFunctionsCalledOnLoad\n';

const BUILD_FOLDER_PREFIX = 'dist/building-';

/** Builds the production web app in `dist/web`. The previous build is served until the new one is complete. */
export async function buildWeb(): Promise<Outcome> {
  mkdirSync('dist', { recursive: true });
  removeOldBuildFolders();
  const site = mkdtempSync(BUILD_FOLDER_PREFIX);
  const folder = `${site}/web`;
  try {
    const built = await exportApp('-p', 'web', '--output-dir', folder);
    if (!built.ok) return built;
    const scripts = `${folder}/_expo/static/js/web`;
    for (const name of readdirSync(scripts)) {
      const file = `${scripts}/${name}`;
      writeFileSync(file, COMPILE_ALL_FUNCTIONS + readFileSync(file, 'utf8'));
    }
    replaceFolder(folder, 'dist/web', `${site}/former`);
    return built;
  } finally {
    rmSync(site, { recursive: true });
  }
}

/** Moves the previous folder to `backup`. Retries if another build creates `target` at the same time. */
function replaceFolder(newFolder: string, target: string, backup: string) {
  for (let attempt = 0; existsSync(newFolder); attempt++) {
    try {
      if (existsSync(target)) renameSync(target, `${backup}${attempt}`);
      renameSync(newFolder, target);
    } catch (error) {
      if (attempt === 9) throw error;
    }
  }
}

/** Deletes the folders of interrupted builds that are older than a day. */
function removeOldBuildFolders() {
  for (const site of globSync(`${BUILD_FOLDER_PREFIX}*`)) {
    const { mtimeMs = Date.now() } = statSync(site, { throwIfNoEntry: false }) ?? {};
    if (Date.now() - mtimeMs > 24 * 3_600_000) rmSync(site, { recursive: true, force: true });
  }
}

const systems: Partial<Record<NodeJS.Platform, string>> = { darwin: 'osx', win32: 'win64' };
const compiler = `node_modules/hermes-compiler/hermesc/${systems[process.platform] ?? 'linux64'}-bin/hermesc`;

/** Bundles the code of both phone apps and compiles it with Hermes, without optimizations. */
export async function buildPhoneBundles(): Promise<Outcome> {
  const folder = 'dist/phones';
  const quick = ['--no-minify', '--no-bytecode'];
  const built = await exportApp('-p', 'android', '-p', 'ios', ...quick, '--output-dir', folder);
  // The Linux version of the compiler only exists for x64, so skip the compilation on other Linux machines.
  if (!built.ok || (process.platform === 'linux' && process.arch !== 'x64')) return built;
  const { android, ios } = JSON.parse(readFileSync(`${folder}/metadata.json`, 'utf8')).fileMetadata;
  const read = await Promise.all(
    [android, ios].map(({ bundle }) => {
      const file = `${folder}/${bundle}`;
      return runProgram(compiler, ['-O0', '-w', '-emit-binary', '-out', `${file}.hbc`, file]);
    }),
  );
  return read.find(({ ok }) => !ok) ?? built;
}
