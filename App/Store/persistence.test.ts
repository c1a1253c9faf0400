/*
 * Tests how slices survive a restart, using the real store with an in-memory storage and a
 * reversible fake encryption. Each test changes slices through one store, or puts texts into
 * `storedTexts`, and then creates another store that reads the same texts, as a restarted app
 * would. Writes run in the background, so a test must await `settle` before it inspects the
 * storage or restarts.
 */
import { List, Map, OrderedMap, OrderedSet } from 'immutable';
import { decryptText, encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import { type AppStore, createAppStore } from './createAppStore';
import { defineRecord } from './record';
import { Startup, StartupActions } from './StartupRedux';
import { defineSlice, type Slice } from './slice';

/**
 * The global `Map` is needed here because the import from Immutable hides it.
 */
const storedTexts = new globalThis.Map<string, string>();
// Jest moves this call above the imports, so the factory can't use `storedTexts`. `beforeEach`
// connects the mocks to it.
jest.mock('@/Platform/Storage/storage', () => ({
  storage: { get: jest.fn(), set: jest.fn(), remove: jest.fn() },
}));
// Hex is enough to tell encrypted from plain text: `abc` is stored as `616263`.
jest.mock('@/Platform/Storage/encryption', () => ({
  encryptText: jest.fn(async (text: string) => Buffer.from(text).toString('hex')),
  decryptText: jest.fn(async (text: string) => Buffer.from(text, 'hex').toString()),
}));

beforeEach(() => {
  storedTexts.clear();
  // Equals the version that the store expects. With another five-digit number, every start would
  // drop the stored slices.
  storedTexts.set('reducerVersion', '20200');
  // Setting the implementations again also undoes a lasting `mockRejectedValue` from an earlier
  // test. The recorded calls stay, so tests that count them clear them first.
  jest.mocked(storage.get).mockImplementation(async (key) => storedTexts.get(key) ?? null);
  jest
    .mocked(storage.set)
    .mockImplementation(async (key, value) => void storedTexts.set(key, value));
  jest.mocked(storage.remove).mockImplementation(async (key) => void storedTexts.delete(key));
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

const Person = defineRecord('PersonForTest', { name: '', born: null as Date | null });
/**
 * Covers what plain JSON would lose: a record with a date, an insertion order that isn't
 * alphabetical, and an object whose own `@` field must not be read as a kind.
 */
const state = Map({
  person: Person({ name: '林远', born: new Date(0) }) as unknown,
  read: OrderedSet(['b', 'a']),
  lists: OrderedMap({ z: List([{ id: 1, '@': 'x' }]), a: List() }),
});

/**
 * The `change` action carries the whole new state in a field named after the slice, such as `{
 * books: state }`, and the reducer replaces the old state with it.
 */
const createSlice = <State>(key: string, initial: State, options: Slice<State>['stored'] = {}) =>
  defineSlice({ key, initial, stored: options, resetOn: 'nothing' }, (on) => ({
    change: on(
      (state: State) => ({ [key]: state }),
      (state, action) => (key in action ? (action[key] as State) : state),
    ),
  }));

const Books = createSlice('books', Map<string, unknown>({ fetching: false }), {
  transient: ['fetching'],
});
const Login = createSlice('login', Map({ token: '' }), { secret: true });
const slices = [Startup, Books, Login];

/**
 * Creates a store and waits until its slices are restored. `startup` is dispatched after the
 * restored state and after the subscription that persists changes, so later dispatches are
 * written.
 */
async function start(): Promise<AppStore> {
  const store = createAppStore({ slices, sagas: [] });
  await new Promise<void>((resolve) => {
    const unsubscribe = store.subscribe(() => {
      if (!store.getState().startup.get('persistHydrated')) return;
      unsubscribe();
      resolve();
    });
  });
  return store;
}
const getState = (store: AppStore) => store.getState() as unknown as Record<string, unknown>;
/**
 * `setImmediate` fires after all pending promise callbacks. The mocked storage needs nothing else,
 * so reads and writes have finished by then.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));

test('a restart restores the state with the same collections and records', async () => {
  const store = await start();
  store.dispatch(Books.Actions.change(state.set('fetching' as never, true as never) as never));
  store.dispatch(Login.Actions.change(Map({ token: 'abc' })));
  await settle();
  expect([...storedTexts.values()].join()).not.toContain('abc');

  const restored = getState(await start());
  // `fetching` was `true` before the restart. As a transient field it comes back with its initial
  // value.
  expect(restored.books).toEqual(state.set('fetching' as never, false as never));
  expect(restored.login).toEqual(Map({ token: 'abc' }));
});

test('a slice that cannot be decrypted is reset, the others are restored', async () => {
  const store = await start();
  store.dispatch(Books.Actions.change(Map({ fetching: false, kept: true })));
  store.dispatch(Login.Actions.change(Map({ token: 'abc' })));
  await settle();
  // Only `Login` is secret, so its text is the one that uses up this single rejection.
  jest.mocked(decryptText).mockRejectedValueOnce(new Error('other key'));
  const state = getState(await start());
  expect(state.login).toEqual(Map({ token: '' }));
  expect(state.books).toEqual(Map({ fetching: false, kept: true }));
});

test.each([
  '{"@":"Map","of":[["fetching","no"]]}',
  '',
  '{"@":"Map","of":[[',
  '{}',
  'null',
  '"abc"',
  '{"@":"List","of":[]}',
])('a slice whose text became %s is reset, the others are restored', async (text) => {
  // The first start stores a valid `login`. The text of `books` is replaced afterwards, so that
  // only this slice is damaged at the second start.
  const store = await start();
  store.dispatch(Login.Actions.change(Map({ token: 'abc' })));
  await settle();
  storedTexts.set('slice:books', text);
  const state = getState(await start());
  // Some texts fail to parse, so `readSlice` returns `null`. Others, such as `{}`, parse but
  // contribute no field. In the first text, `"no"` isn't a boolean, so `selectValidField` keeps
  // `false`.
  expect(state.books).toEqual(Map({ fetching: false }));
  expect(state.login).toEqual(Map({ token: 'abc' }));
});

test.each([7, null])(
  'a field that contains %p instead of a text gets its initial value',
  async (name) => {
    const User = createSlice('user', Map<string, unknown>({ name: '', born: null }));
    const stored = [
      ['name', name],
      ['born', 1990],
    ];
    storedTexts.set('slice:user', JSON.stringify({ '@': 'Map', of: stored }));
    const store = createAppStore({ slices: [Startup, User], sagas: [] });
    await settle();
    // `born` starts as `null`, which accepts any type, so 1990 stays. `name` starts as a text, so
    // neither 7 nor `null` replaces it.
    expect(getState(store).user).toEqual(Map<string, unknown>({ name: '', born: 1990 }));
  },
);

// Only a missing version or a different five-digit one drops the slices. `2o200` contains a
// letter, so it counts as corrupt: the slices stay and just the number is replaced.
test.each([
  ['20100', 'dropped'],
  [null, 'dropped'],
  ['2o200', 'kept'],
  ['', 'kept'],
])('when the stored version is %p, the slices are %s', async (version, expected) => {
  const kept = Map({ fetching: false, kept: true });
  (await start()).dispatch(Books.Actions.change(kept));
  await settle();
  if (version === null) storedTexts.delete('reducerVersion');
  else storedTexts.set('reducerVersion', version);
  const now = getState(await start()).books;
  expect(now).toEqual(expected === 'kept' ? kept : Map({ fetching: false }));
  expect(storedTexts.get('reducerVersion')).toBe('20200');
  expect(storedTexts.has('slice:books')).toBe(expected === 'kept');
});

test('a slice that is a plain object gets the fields that an update has added', async () => {
  // Earlier versions of the app added a checksum in a second line.
  storedTexts.set('slice:plain', '{"terms":["海岸"],"order":{}}\n-1234');
  // The initial state of `counts` has no keys, so this also checks that stored keys unknown to the
  // initial state are kept.
  storedTexts.set('slice:counts', '{"64001":2}');
  const plain = { terms: [] as string[], marks: [] as string[], order: { by: 'date' } };
  const slices = [
    Startup,
    createSlice('plain', plain),
    createSlice('counts', {} as Record<string, number>),
  ];
  const store = createAppStore({ slices, sagas: [] });
  await settle();
  // Missing fields of nested objects, such as `order.by`, get no default: the server may have omitted them.
  expect(getState(store).plain).toEqual({ terms: ['海岸'], marks: [], order: {} });
  expect(getState(store).counts).toEqual({ 64001: 2 });
});

test('the stored slices are read before anything else at startup', async () => {
  jest.mocked(storage.get).mockClear();
  createAppStore({ slices, sagas: [] });
  // No `await` comes before this line, so the list holds just the reads that `createAppStore`
  // starts synchronously. Sorting makes their order irrelevant.
  const keys = jest.mocked(storage.get).mock.calls.flat();
  expect(keys.sort()).toEqual(['reducerVersion', 'slice:books', 'slice:login']);
  await settle();
});

test('the app starts even if the storage is unreadable', async () => {
  jest.mocked(storage.get).mockRejectedValue(new Error('disk'));
  expect((await start()).getState().startup).toEqual(
    Startup.reducer(undefined, StartupActions.startup()),
  );
});

test('only changes of persistent fields are written, and a failed write is repeated', async () => {
  const { dispatch } = await start();
  // Returns how many writes the change caused, counting failed attempts.
  const change = async (fields: object) => {
    dispatch(Books.Actions.change(Map(Object.entries({ fetching: false, ...fields }))));
    await settle();
    const calls = jest.mocked(storage.set).mock.calls.length;
    jest.mocked(storage.set).mockClear();
    return calls;
  };
  // This result isn't checked, because it includes writes recorded in earlier tests.
  await change({ read: 1 });
  expect(await change({ read: 1, fetching: true })).toBe(0);
  jest.mocked(storage.set).mockRejectedValueOnce(new Error('full'));
  expect(await change({ read: 2 })).toBe(1);
  // Only a transient field changes, which normally writes nothing. After the failure the last
  // written text counts as empty, so the comparison finds a difference and `read: 2` is written
  // again.
  expect(await change({ read: 2, fetching: true })).toBe(1);
  expect(getState(await start()).books).toEqual(Map({ fetching: false, read: 2 }));
});

test('a slice that is too large is not written, and its last stored state is kept', async () => {
  const { dispatch } = await start();
  const change = async (term: string) => {
    dispatch(Books.Actions.change(Map<string, unknown>({ fetching: false, term })));
    await settle();
    return getState(await start()).books;
  };
  const before = await change('海岸');
  // The text exceeds the limit of 1,000,000 characters, so the write is refused before it reaches
  // the storage, and the restart finds the earlier term.
  expect(await change('x'.repeat(2_000_000))).toEqual(before);
  expect(await change('灯塔')).toEqual(Map({ fetching: false, term: '灯塔' }));
});

test('a slow write does not overwrite a newer one', async () => {
  const store = await start();
  let finishFirst = () => {};
  jest.mocked(encryptText).mockImplementationOnce(
    (text) =>
      new Promise((resolve) => {
        // Keeps the first encryption pending until the test calls `finishFirst`. Later calls use
        // the normal mock and finish at once.
        finishFirst = () => resolve(Buffer.from(text).toString('hex'));
      }),
  );
  store.dispatch(Login.Actions.change(Map({ token: 'first' })));
  store.dispatch(Login.Actions.change(Map({ token: 'second' })));
  // If both writes ran in parallel, the second would finish here and the first would then
  // overwrite it. Instead, the running write picks up the second state after its own.
  await settle();
  finishFirst();
  await settle();
  expect(getState(await start()).login).toEqual(Map({ token: 'second' }));
});
