import { existsSync, readFileSync } from 'node:fs';
import { glob } from 'node:fs/promises';
import { dirname, join } from 'node:path/posix';

/** The rooms of `App/` from low to high, each with what others may use of it: all files or its `index.ts`. */
const modules: Record<string, 'files' | 'index'> = {
  Images: 'files',
  Platform: 'files',
  Store: 'files',
  Navigation: 'files',
  Backend: 'files',
  I18n: 'files',
  Links: 'index',
  Themes: 'files',
  Analytics: 'files',
  Components: 'files',
  Ads: 'files',
  Account: 'index',
  Settings: 'index',
  Feedback: 'index',
  Web: 'index',
  News: 'index',
  Player: 'index',
  Blocks: 'index',
  Lists: 'index',
  Comments: 'index',
  Reading: 'index',
  Search: 'index',
  Bookmarks: 'index',
  Article: 'index',
  GuestColumn: 'index',
  Video: 'index',
  PhotoStory: 'index',
  Notifications: 'index',
  Membership: 'index',
  Home: 'index',
  Me: 'index',
  Testers: 'index',
  Shell: 'files',
  Gallery: 'files',
};

/** For the screens of other rooms alone: a start in the browser goes without what `views.ts` hands out. */
const publicFiles = ['index', 'views'];

/** They put the features together, and look inside. */
const unrestrictedModules = ['Shell', 'Gallery'];

/** The widgets stand beside the rooms, and use only what knows nothing of the app. */
const WIDGETS = 'kovaline';
const allowedForWidgets =
  /^App\/(Platform|Components|Store\/(?!hooks$)|Backend\/(buildConfig|http|parsers|parseErrors)$)/;

const order = Object.keys(modules);
const imports = /(?:from|import|import\(|require\()\s*'(@\/|\.|kovaline)([^']*)'/g;

/** Nothing without a `feature.ts` that takes them in: slices, workers, kinds of rows, lists and carousels. */
const registeredExports =
  /export const (\w+)(?: = defineSlice\(|(?<=Sagas)\b|: (?:RowKind|ListKind|Carousel)\b)/g;
const importStatements = /^import [^;]*/gm;

const usedModules = new Map([WIDGETS, ...order].map((room) => [room, new Set<string>()]));
const violations: string[] = [];
/** All that needs a `feature.ts`, with the file that declares it. */
const registeredDeclarations = new Map<string, string>();
/** A route can have the name of a slice: only what is imported counts, and lint tells what is not used then. */
let featureImports = '';
for await (const file of glob(['App/*/**/*.{ts,tsx}', `${WIDGETS}/src/**/*.{ts,tsx}`])) {
  // Tests and galleries may bring together what they like.
  if (/\.(test|gallery)\./.test(file)) continue;
  const text = readFileSync(file, 'utf8');
  const from = getModule(file);
  if (file.endsWith('/feature.ts')) featureImports += text.match(importStatements)?.join() ?? '';
  else if (from !== WIDGETS) {
    for (const [, name = ''] of text.matchAll(registeredExports))
      registeredDeclarations.set(name, file);
  }
  for (const { 1: start, 2: rest = '', index } of text.matchAll(imports)) {
    const target = resolveImport(file, start, rest);
    const to = getModule(target);
    if (to === from) continue;
    usedModules.get(from)?.add(to);
    const fault = getViolation(from, to, target);
    const line = text.slice(0, index).split('\n').length;
    if (fault) violations.push(`${file}:${line}  ${from} → ${to} ${fault}`);
  }
}

const features = readFileSync('App/Shell/features.ts', 'utf8');
for (const room of order) {
  const file = `App/${room}/feature.ts`;
  if (room !== 'Shell' && existsSync(file) && !features.includes(`'@/${room}/feature'`))
    violations.push(`${file}  is not in App/Shell/features.ts`);
}

for (const [name, file] of registeredDeclarations) {
  if (!new RegExp(`\\b${name}\\b`).test(featureImports)) {
    violations.push(`${file}  ${name} is in no feature.ts`);
  }
}

const byOrder = (one: string, other: string) => order.indexOf(other) - order.indexOf(one);
for (const [room, below] of [...usedModules].reverse()) {
  console.log(room.padEnd(14), [...below].sort(byOrder).join(' '));
}
if (violations.length) console.error(`\n${violations.join('\n')}`);
process.exitCode = violations.length ? 1 : 0;

function getModule(file: string) {
  const [folder = '', room = ''] = file.split('/');
  return folder === 'App' ? room : folder;
}

function resolveImport(file: string, start = '', rest = '') {
  if (start === '@/') return join('App', rest);
  return start === '.' ? join(dirname(file), `.${rest}`) : start + rest;
}

function getViolation(from: string, to: string, target: string): string | undefined {
  if (from === WIDGETS)
    return allowedForWidgets.test(target) ? undefined : 'is not for the widgets';
  if (to === WIDGETS) return target === WIDGETS ? undefined : 'goes past its index.ts';
  const [lower, higher] = [order.indexOf(to), order.indexOf(from)];
  if (lower < 0 || higher < 0) return 'is not in the table of scripts/rooms.ts';
  if (lower > higher) return 'points up: what it needs of a higher room comes by a slot';
  const [, , ...inside] = target.split('/');
  const isInternalFile = !publicFiles.includes(inside.join('/') || 'index');
  const hasPublicIndex = modules[to] === 'index' && !unrestrictedModules.includes(from);
  return hasPublicIndex && isInternalFile ? 'goes past its index.ts' : undefined;
}
