import { existsSync, readFileSync } from 'node:fs';
import { glob } from 'node:fs/promises';
import { dirname, join } from 'node:path/posix';

/** The rooms of `App/` from low to high, each with what others may use of it: all files or its `index.ts`. */
const rooms: Record<string, 'files' | 'index'> = {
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
const doors = ['index', 'views'];

/** They put the features together, and look inside. */
const insiders = ['Shell', 'Gallery'];

/** The widgets stand beside the rooms, and use only what knows nothing of the app. */
const WIDGETS = 'kovaline';
const forWidgets =
  /^App\/(Platform|Components|Store\/(?!hooks$)|Backend\/(buildConfig|http|parsers|parseErrors)$)/;

const order = Object.keys(rooms);
const imports = /(?:from|import|import\(|require\()\s*'(@\/|\.|kovaline)([^']*)'/g;

/** Nothing without a `feature.ts` that takes them in: slices, workers, kinds of rows, lists and carousels. */
const pluggedIn =
  /export const (\w+)(?: = defineSlice\(|(?<=Sagas)\b|: (?:RowKind|ListKind|Carousel)\b)/g;
const importLists = /^import [^;]*/gm;

const used = new Map([WIDGETS, ...order].map((room) => [room, new Set<string>()]));
const faults: string[] = [];
/** All that needs a `feature.ts`, with the file that declares it. */
const declared = new Map<string, string>();
/** A route can have the name of a slice: only what is imported counts, and lint tells what is not used then. */
let takenIn = '';
for await (const file of glob(['App/*/**/*.{ts,tsx}', `${WIDGETS}/src/**/*.{ts,tsx}`])) {
  // Tests and galleries may bring together what they like.
  if (/\.(test|gallery)\./.test(file)) continue;
  const text = readFileSync(file, 'utf8');
  const from = roomOf(file);
  if (file.endsWith('/feature.ts')) takenIn += text.match(importLists)?.join() ?? '';
  else if (from !== WIDGETS) {
    for (const [, name = ''] of text.matchAll(pluggedIn)) declared.set(name, file);
  }
  for (const { 1: start, 2: rest = '', index } of text.matchAll(imports)) {
    const target = targetOf(file, start, rest);
    const to = roomOf(target);
    if (to === from) continue;
    used.get(from)?.add(to);
    const fault = faultOf(from, to, target);
    const line = text.slice(0, index).split('\n').length;
    if (fault) faults.push(`${file}:${line}  ${from} → ${to} ${fault}`);
  }
}

const features = readFileSync('App/Shell/features.ts', 'utf8');
for (const room of order) {
  const file = `App/${room}/feature.ts`;
  if (room !== 'Shell' && existsSync(file) && !features.includes(`'@/${room}/feature'`))
    faults.push(`${file}  is not in App/Shell/features.ts`);
}

for (const [name, file] of declared) {
  if (!new RegExp(`\\b${name}\\b`).test(takenIn)) {
    faults.push(`${file}  ${name} is in no feature.ts`);
  }
}

const byHeight = (one: string, other: string) => order.indexOf(other) - order.indexOf(one);
for (const [room, below] of [...used].reverse()) {
  console.log(room.padEnd(14), [...below].sort(byHeight).join(' '));
}
if (faults.length) console.error(`\n${faults.join('\n')}`);
process.exitCode = faults.length ? 1 : 0;

function roomOf(file: string) {
  const [folder = '', room = ''] = file.split('/');
  return folder === 'App' ? room : folder;
}

function targetOf(file: string, start = '', rest = '') {
  if (start === '@/') return join('App', rest);
  return start === '.' ? join(dirname(file), `.${rest}`) : start + rest;
}

function faultOf(from: string, to: string, target: string): string | undefined {
  if (from === WIDGETS) return forWidgets.test(target) ? undefined : 'is not for the widgets';
  if (to === WIDGETS) return target === WIDGETS ? undefined : 'goes past its index.ts';
  const [lower, higher] = [order.indexOf(to), order.indexOf(from)];
  if (lower < 0 || higher < 0) return 'is not in the table of scripts/rooms.ts';
  if (lower > higher) return 'points up: what it needs of a higher room comes by a slot';
  const [, , ...inside] = target.split('/');
  const isInside = !doors.includes(inside.join('/') || 'index');
  const isClosed = rooms[to] === 'index' && !insiders.includes(from);
  return isClosed && isInside ? 'goes past its index.ts' : undefined;
}
