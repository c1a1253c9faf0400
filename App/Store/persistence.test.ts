import { List, Map, OrderedMap, OrderedSet } from 'immutable';
import { fields, list, text, unchecked } from '@/Backend/parsers';
import { decryptText, encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import { type AppStore, createAppStore } from './createAppStore';
import { defineRecord } from './record';
import { Startup, StartupActions } from './StartupRedux';
import { defineSlice, type Slice } from './slice';

const held = new globalThis.Map<string, string>();
jest.mock('@/Platform/Storage/storage', () => ({
  storage: { get: jest.fn(), set: jest.fn(), remove: jest.fn() },
}));
jest.mock('@/Platform/Storage/encryption', () => ({
  encryptText: jest.fn(async (text: string) => Buffer.from(text).toString('hex')),
  decryptText: jest.fn(async (text: string) => Buffer.from(text, 'hex').toString()),
}));

beforeEach(() => {
  held.clear();
  held.set('reducerVersion', '20200');
  jest.mocked(storage.get).mockImplementation(async (key) => held.get(key) ?? null);
  jest.mocked(storage.set).mockImplementation(async (key, value) => void held.set(key, value));
  jest.mocked(storage.remove).mockImplementation(async (key) => void held.delete(key));
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

const Person = defineRecord('PersonForTest', { name: '', born: null as Date | null });
const value = Map({
  person: Person({ name: '林远', born: new Date(0) }) as unknown,
  read: OrderedSet(['b', 'a']),
  lists: OrderedMap({ z: List([{ id: 1, '@': 'x' }]), a: List() }),
});

const slice = <State>(key: string, initial: State, stored: Slice<State>['stored'] = {}) =>
  defineSlice({ key, initial, stored, resetOn: 'nothing' }, (on) => ({
    change: on(
      (state: State) => ({ [key]: state }),
      (state, action) => (key in action ? (action[key] as State) : state),
    ),
  }));

const Books = slice('books', Map<string, unknown>({ fetching: false }), {
  transient: ['fetching'],
});
const Login = slice('login', Map({ token: '' }), { secret: true });
const slices = [Startup, Books, Login];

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
const stateOf = (store: AppStore) => store.getState() as unknown as Record<string, unknown>;
const settle = () => new Promise((resolve) => setImmediate(resolve));

test('what was written is back after a restart, in the same structures', async () => {
  const store = await start();
  store.dispatch(Books.Actions.change(value.set('fetching' as never, true as never) as never));
  store.dispatch(Login.Actions.change(Map({ token: 'abc' })));
  await settle();
  expect([...held.values()].join()).not.toContain('abc');

  const state = stateOf(await start());
  expect(state.books).toEqual(value.set('fetching' as never, false as never));
  expect(state.login).toEqual(Map({ token: 'abc' }));
});

test('one damaged slice starts fresh, the others come back', async () => {
  const store = await start();
  store.dispatch(Books.Actions.change(Map({ fetching: false, kept: true })));
  store.dispatch(Login.Actions.change(Map({ token: 'abc' })));
  await settle();
  jest.mocked(decryptText).mockRejectedValueOnce(new Error('other key'));
  const state = stateOf(await start());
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
])('a slice whose text became %s starts fresh, the others come back', async (text) => {
  const store = await start();
  store.dispatch(Login.Actions.change(Map({ token: 'abc' })));
  await settle();
  held.set('slice:books', text);
  const state = stateOf(await start());
  expect(state.books).toEqual(Map({ fetching: false }));
  expect(state.login).toEqual(Map({ token: 'abc' }));
});

test('a field that has become something else starts afresh, all else comes back', async () => {
  const Reader = defineRecord('ReaderForTest', {
    name: '',
    settings: Map({ size: 1, dark: false }),
  });
  const Readers = slice('readers', Reader());
  const open = async () => {
    const store = createAppStore({ slices: [Startup, Readers], sagas: [] });
    await settle();
    return store;
  };
  for (const size of ['大', null]) {
    const settings = Map<string, unknown>({ size, dark: true }) as never;
    (await open()).dispatch(Readers.Actions.change(Reader({ name: '林远', settings })));
    await settle();
    expect(stateOf(await open()).readers).toEqual(
      Reader({ name: '林远', settings: Map({ size: 1, dark: true }) }),
    );
  }
});

test.each([
  ['nothing', '', '', 'E1', ['a', 'b']],
  ['its sum, which earlier versions did not write,', /\n.*/, '', 'E1', ['a', 'b']],
  ['an entry', '"a",', '', null, ['b']],
  ['the sense of an entry', '"a"', '""', null, ['', 'b']],
  ['the type of an entry', '"a"', 'null', null, ['b']],
])('what has lost %s says whether it has to be asked for anew', async (_, part, by, tag, news) => {
  const Answer = slice('answer', Map<string, unknown>({ tag: null, news: [] }), {
    resetIfCorrupt: ['tag'],
    read: (state) =>
      state.update('news', (all) => (all as unknown[]).filter((one) => typeof one === 'string')),
  });
  const open = async () => {
    const store = createAppStore({ slices: [Startup, Answer], sagas: [] });
    await settle();
    return store;
  };
  (await open()).dispatch(
    Answer.Actions.change(Map<string, unknown>({ tag: 'E1', news: ['a', 'b'] })),
  );
  await settle();
  held.set('slice:answer', held.get('slice:answer')?.replace(part, by) ?? '');
  expect(stateOf(await open()).answer).toEqual(Map<string, unknown>({ tag, news }));
});

test.each([
  ['20100', 'go'],
  [null, 'go'],
  ['2o200', 'stay'],
  ['', 'stay'],
])('when the stored layout version is %p, the slices %s', async (version, fate) => {
  const kept = Map({ fetching: false, kept: true });
  (await start()).dispatch(Books.Actions.change(kept));
  await settle();
  if (version === null) held.delete('reducerVersion');
  else held.set('reducerVersion', version);
  const now = stateOf(await start()).books;
  expect(now).toEqual(fate === 'stay' ? kept : Map({ fetching: false }));
  expect(held.get('reducerVersion')).toBe('20200');
  expect(held.has('slice:books')).toBe(fate === 'stay');
});

const PLAIN = { terms: [] as string[], marks: [] as string[], order: { by: 'date' } as unknown };
test.each([
  ['without', {}],
  ['with', { read: fields({ terms: list(text), marks: list(text), order: unchecked }) }],
])('a plain slice comes back with the fields that it has now, %s `read`', async (_, stored) => {
  held.set('slice:plain', '{"terms":["海岸"],"tags":["灯塔"],"order":{}}');
  held.set('slice:counts', '{"64001":2}');
  const counts = slice('counts', {} as Record<string, number>);
  const slices = [Startup, slice('plain', PLAIN, stored), counts];
  const store = createAppStore({ slices, sagas: [] });
  await settle();
  // Deeper down, what is not there may have been left out by the publisher.
  expect(stateOf(store).plain).toEqual({ terms: ['海岸'], marks: [], order: {} });
  expect(stateOf(store).counts).toEqual({ 64001: 2 });
});

test('what is stored is asked for before anything else that a start wants of the phone', async () => {
  jest.mocked(storage.get).mockClear();
  createAppStore({ slices, sagas: [] });
  const asked = jest.mocked(storage.get).mock.calls.flat();
  expect(asked.sort()).toEqual(['reducerVersion', 'slice:books', 'slice:login']);
  await settle();
});

test('a store that cannot be read at all still starts', async () => {
  jest.mocked(storage.get).mockRejectedValue(new Error('disk'));
  expect((await start()).getState().startup).toEqual(
    Startup.reducer(undefined, StartupActions.startup()),
  );
});

test('only what a restart needs is written, and after a write that failed again', async () => {
  const { dispatch } = await start();
  const change = async (fields: object) => {
    dispatch(Books.Actions.change(Map(Object.entries({ fetching: false, ...fields }))));
    await settle();
    const calls = jest.mocked(storage.set).mock.calls.length;
    jest.mocked(storage.set).mockClear();
    return calls;
  };
  await change({ read: 1 });
  expect(await change({ read: 1, fetching: true })).toBe(0);
  jest.mocked(storage.set).mockRejectedValueOnce(new Error('full'));
  expect(await change({ read: 2 })).toBe(1);
  expect(await change({ read: 2, fetching: true })).toBe(1);
  expect(stateOf(await start()).books).toEqual(Map({ fetching: false, read: 2 }));
});

test('a slice that grows without end keeps what it had, and takes no place from the others', async () => {
  const { dispatch } = await start();
  const change = async (term: string) => {
    dispatch(Books.Actions.change(Map<string, unknown>({ fetching: false, term })));
    await settle();
    return stateOf(await start()).books;
  };
  const before = await change('海岸');
  expect(await change('x'.repeat(2_000_000))).toEqual(before);
  expect(await change('灯塔')).toEqual(Map({ fetching: false, term: '灯塔' }));
});

test('a slow write never lands on a newer one', async () => {
  const store = await start();
  let finishFirst = () => {};
  jest.mocked(encryptText).mockImplementationOnce(
    (text) =>
      new Promise((resolve) => {
        finishFirst = () => resolve(Buffer.from(text).toString('hex'));
      }),
  );
  store.dispatch(Login.Actions.change(Map({ token: 'first' })));
  store.dispatch(Login.Actions.change(Map({ token: 'second' })));
  await settle();
  finishFirst();
  await settle();
  expect(stateOf(await start()).login).toEqual(Map({ token: 'second' }));
});
