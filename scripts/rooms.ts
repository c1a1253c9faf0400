import { existsSync, readFileSync } from 'node:fs';
import { glob } from 'node:fs/promises';
import { dirname, join } from 'node:path/posix';

/**
 * The modules, lowest layer first. A module may only import from lower layers: all files of a module ("files"), or only
 * its `publicFiles` ("index").
 */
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

/** Other modules may import these files. `views.ts` is for screens: the web app doesn't load it at launch. */
const publicFiles = ['index', 'views'];

/** Modules that may import the internal files of all other modules. */
const unrestrictedModules = ['Shell', 'Gallery'];

/** The widgets are a separate package. They may only import code that does not depend on the app. */
const WIDGETS = 'kovaline';
const allowedForWidgets =
  /^App\/(Platform|Components|Store\/(?!hooks$)|Backend\/(buildConfig|http|parsers|parseErrors)$)/;

const order = Object.keys(modules);
const imports = /(?:from|import|import\(|require\()\s*'(@\/|\.|kovaline)([^']*)'/g;

/**
 * Exports that have no effect until a `feature.ts` registers them: slices, sagas, row types, lists and
 * carousels.
 */
const featureExportPattern =
  /export const (\w+)(?: = defineSlice\(|(?<=Sagas)\b|: (?:RowKind|ListKind|Carousel)\b)/g;
const importStatements = /^import [^;]*/gm;

const usedModules = new Map([WIDGETS, ...order].map((module) => [module, new Set<string>()]));
const violations: string[] = [];
/** The names of the exports that match `featureExportPattern`, with their files. */
const featureExports = new Map<string, string>();
/** Imports of all `feature.ts` files. Other code doesn't count: a route can have the same name as a slice. */
let featureImports = '';
for await (const file of glob(['App/*/**/*.{ts,tsx}', `${WIDGETS}/src/**/*.{ts,tsx}`])) {
  // Tests and galleries may import everything.
  if (/\.(test|gallery)\./.test(file)) continue;
  const text = readFileSync(file, 'utf8');
  const from = getModuleName(file);
  if (file.endsWith('/feature.ts')) featureImports += text.match(importStatements)?.join() ?? '';
  else if (from !== WIDGETS) {
    for (const [, name = ''] of text.matchAll(featureExportPattern)) featureExports.set(name, file);
  }
  for (const { 1: start, 2: rest = '', index } of text.matchAll(imports)) {
    const target = resolveImport(file, start, rest);
    const to = getModuleName(target);
    if (to === from) continue;
    usedModules.get(from)?.add(to);
    const violation = getImportViolation(from, to, target);
    const line = text.slice(0, index).split('\n').length;
    if (violation) violations.push(`${file}:${line}  ${from} → ${to} ${violation}`);
  }
}

const features = readFileSync('App/Shell/features.ts', 'utf8');
for (const module of order) {
  const file = `App/${module}/feature.ts`;
  if (module !== 'Shell' && existsSync(file) && !features.includes(`'@/${module}/feature'`))
    violations.push(`${file}  is missing from App/Shell/features.ts`);
}

for (const [name, file] of featureExports) {
  if (!new RegExp(`\\b${name}\\b`).test(featureImports)) {
    violations.push(`${file}  ${name} is not registered in any feature.ts`);
  }
}

const compareModuleOrder = (one: string, other: string) =>
  order.indexOf(other) - order.indexOf(one);
for (const [module, importedModules] of [...usedModules].reverse()) {
  console.log(module.padEnd(14), [...importedModules].sort(compareModuleOrder).join(' '));
}
if (violations.length) console.error(`\n${violations.join('\n')}`);
process.exitCode = violations.length ? 1 : 0;

function getModuleName(file: string) {
  const [folder = '', module = ''] = file.split('/');
  return folder === 'App' ? module : folder;
}

function resolveImport(file: string, start = '', rest = '') {
  if (start === '@/') return join('App', rest);
  return start === '.' ? join(dirname(file), `.${rest}`) : start + rest;
}

function getImportViolation(
  importingModule: string,
  importedModule: string,
  importedFile: string,
): string | undefined {
  if (importingModule === WIDGETS)
    return allowedForWidgets.test(importedFile) ? undefined : 'must not be imported by the widgets';
  if (importedModule === WIDGETS)
    return importedFile === WIDGETS ? undefined : 'must be imported through its index.ts';
  const [lower, higher] = [order.indexOf(importedModule), order.indexOf(importingModule)];
  if (lower < 0 || higher < 0) return 'is missing from the table in scripts/rooms.ts';
  if (lower > higher) return 'imports a higher module: use a slot (App/Store/slot.ts)';
  const [, , ...inside] = importedFile.split('/');
  const isInternalFile = !publicFiles.includes(inside.join('/') || 'index');
  const hasPublicIndex =
    modules[importedModule] === 'index' && !unrestrictedModules.includes(importingModule);
  return hasPublicIndex && isInternalFile ? 'must be imported through its index.ts' : undefined;
}
