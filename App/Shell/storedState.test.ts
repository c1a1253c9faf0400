import { BookmarkActions } from '@/Bookmarks/BookmarkRedux';
import { encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import type { Slice } from '@/Store/slice';
import { startApp } from '@/Store/startApp';
import { GetCards } from '../../kovaline/src/cards/GetCardsRedux';
import { HomePageEntrance } from '../../kovaline/src/entrances/HomePageEntranceRedux';
import { features } from './features';
import examples from './storedState.json';

const slices = [
  ...features.flatMap((feature): readonly Slice[] => feature.slices ?? []),
  GetCards,
  HomePageEntrance,
];

/** The slices that the tests also load with damaged data. */
const listSlices: Record<string, object> = examples.listSlices;
const storedSlices = { ...listSlices, ...examples.otherSlices };

const encryptedKeys = slices.flatMap(({ key, stored }) => (stored?.secret ? key : []));

async function start(stored: Record<string, object>): Promise<Record<string, unknown>> {
  await storage.set('reducerVersion', '20200');
  for (const { key } of slices) await storage.remove(`slice:${key}`);
  for (const [key, content] of Object.entries(stored)) {
    const text = JSON.stringify(content);
    await storage.set(`slice:${key}`, encryptedKeys.includes(key) ? await encryptText(text) : text);
  }
  const { getState } = await startApp({ slices });
  return JSON.parse(JSON.stringify(getState()));
}

/** A reviver for `JSON.parse`: turns `{"@": type, "of": content}` into plain data. */
const reviveAsPlainData = (_: string, value: { '@'?: string; of?: never } | null) =>
  value?.['@']?.endsWith('Map') ? Object.fromEntries(value.of ?? []) : (value?.of ?? value);

test('data stored by earlier versions is restored under the same names', async () => {
  const contents = JSON.parse(JSON.stringify(storedSlices), reviveAsPlainData);
  expect(await start(storedSlices)).toMatchObject(contents);
  // The app dispatches unsent bookmark changes after a restart, so their action types must still exist.
  const types = Object.values(BookmarkActions).map(({ type }) => type);
  const storedTypes = examples.listSlices.bookmark.unsent.map(({ type }) => type);
  expect(types).toEqual(expect.arrayContaining(storedTypes));
});

test('storedState.json contains an example of each persisted slice', () => {
  const keys = slices.flatMap((slice) => (slice.stored ? slice.key : []));
  expect(Object.keys(storedSlices).sort()).toEqual(keys.sort());
});

type TypesByPath = Map<string, Set<string>>;

/** Collects the types of all values, by their path. */
function collectTypes(types: TypesByPath, path: string, value: unknown): TypesByPath {
  const type = value === null ? 'null' : Array.isArray(value) ? 'list' : typeof value;
  types.set(path, (types.get(path) ?? new Set()).add(type));
  if (typeof value === 'object' && value !== null) {
    for (const [name, inner] of Object.entries(value)) {
      collectTypes(types, `${path}.${Array.isArray(value) ? '*' : name}`, inner);
    }
  }
  return types;
}

/** Returns damaged copies of the content. In each copy, a different value is replaced. */
function createDamagedCopies(content: object, replacement: unknown): object[] {
  return Object.entries(content).flatMap(([name, value]) => {
    const put = (other: unknown) =>
      Array.isArray(content) ? content.with(Number(name), other) : { ...content, [name]: other };
    const inner =
      typeof value === 'object' && value !== null ? createDamagedCopies(value, replacement) : [];
    return [put(replacement), ...inner.map(put)];
  });
}

test.each([
  ['null', null],
  ['a number', 7],
  ['a string', 'x'],
  ['a boolean', true],
  ['an array', []],
  ['an object', {}],
])(
  'if any stored value has turned into %s, the app starts with valid state',
  async (_, replacement) => {
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    const validTypes: TypesByPath = new Map();
    for (const state of [await start({}), await start(listSlices)]) {
      for (const key of Object.keys(listSlices)) collectTypes(validTypes, key, state[key]);
    }
    const damagedSlices = Object.entries(listSlices).map(
      ([key, content]) => [key, createDamagedCopies(content, replacement)] as const,
    );
    const starts = Math.max(...damagedSlices.map(([, { length }]) => length));
    const faults = new Set<string>();
    for (let at = 0; at < starts; at++) {
      const stored = damagedSlices.map(([key, all]) => [key, all[at] ?? listSlices[key]]);
      const state = await start(Object.fromEntries(stored));
      for (const key of Object.keys(listSlices)) {
        for (const [path, types] of collectTypes(new Map(), key, state[key])) {
          for (const type of types) {
            if (!validTypes.get(path)?.has(type)) faults.add(`${path} is ${type}`);
          }
        }
      }
    }
    expect([...faults]).toEqual([]);
  },
);
