import type { Store } from 'redux';
import { logError } from '@/Platform/log';
import { decryptText, encryptText } from '@/Platform/secretText';
import { storage } from '@/Platform/storage';
import type { Action } from './action';
import { decode, encode } from './encoding';
import { fits, fitted } from './fits';
import { StartupActions } from './StartupRedux';
import type { PluggedSlice, Stored } from './slice';

export const PersistConfig = {
  /** The layout of what is stored. What another layout left behind is dropped. */
  reducerVersion: '20200',
};

const VERSION_KEY = 'reducerVersion';
const storageKey = (slice: PluggedSlice) => `slice:${slice.key}`;

type StoredSlice = PluggedSlice & { stored: Stored<unknown> };
type State = Readonly<Record<string, unknown>>;
export type Restore = Action & { slices: Record<string, unknown> };
export const RESTORE = 'RESTORE_SLICES';

/** Brings the stored slices back, says that the app can start, and from then on keeps them stored. */
export async function updateReducers(
  store: Store,
  slices: readonly PluggedSlice[],
  prepared?: Promise<unknown>,
): Promise<void> {
  const kept = slices.filter((slice): slice is StoredSlice => slice.stored !== undefined);
  let restored: Record<string, unknown> = {};
  try {
    restored = await restore(kept);
    await prepared;
  } catch (error) {
    logError('restoring the state', error);
  }
  store.dispatch<Restore>({ type: RESTORE, slices: restored });
  writeChanges(store, kept, restored);
  store.dispatch(StartupActions.startup());
}

async function restore(slices: readonly StoredSlice[]): Promise<Record<string, unknown>> {
  const current = PersistConfig.reducerVersion;
  // A version that cannot be read is no reason to drop what the reader has.
  const version = await storage.get(VERSION_KEY).catch(() => undefined);
  if (version !== undefined && version !== current) {
    await Promise.all(slices.map((slice) => storage.remove(storageKey(slice))));
    await storage.set(VERSION_KEY, current);
    return {};
  }
  if (version === undefined) storage.set(VERSION_KEY, current).catch(() => {});
  const states = await Promise.all(slices.map(read));
  return Object.fromEntries(
    slices.flatMap((slice, at) => (states[at] == null ? [] : [[slice.key, states[at]]])),
  );
}

/** A slice that cannot be read starts fresh; the others are not touched by it. */
async function read(slice: StoredSlice): Promise<unknown> {
  const { key, initial, stored } = slice;
  try {
    const text = await storage.get(storageKey(slice));
    if (text === null) return null;
    const state = decode(stored.secret ? await decryptText(text) : text);
    if (state === null || !fits(state, initial)) {
      throw new Error('The text holds something else');
    }
    const usable = fitted(state, initial);
    if (usable !== state) logError(`reading the stored ${key}`, 'some fields start afresh');
    const calm = withInitial(usable, initial, stored.transient ?? []);
    return stored.read ? stored.read(calm) : calm;
  } catch (error) {
    logError(`reading the stored ${key}`, error);
    return null;
  }
}

type Fields = { get(name: string): unknown; set(name: string, value: unknown): Fields };

function withInitial(state: unknown, initial: unknown, names: readonly string[]): unknown {
  // Only slices that are records or maps name fields here.
  return names.reduce(
    (fields, name) => fields.set(name, (initial as Fields).get(name)),
    state as Fields,
  );
}

function writeChanges(store: Store, slices: readonly StoredSlice[], restored: State) {
  const written = new Map(slices.map((slice) => [slice, restored[slice.key] ?? slice.initial]));
  const writing = new Set<StoredSlice>();

  // One write at a time for each slice, so that an older state never lands on a newer one.
  const write = async (slice: StoredSlice) => {
    if (writing.has(slice)) return;
    writing.add(slice);
    for (let state = current(slice); state !== written.get(slice); state = current(slice)) {
      written.set(slice, state);
      try {
        const text = encode(slice.stored.write ? slice.stored.write(state) : state);
        await storage.set(storageKey(slice), slice.stored.secret ? await encryptText(text) : text);
      } catch (error) {
        logError(`storing ${slice.key}`, error);
      }
    }
    writing.delete(slice);
  };
  const current = (slice: StoredSlice) => (store.getState() as State)[slice.key];
  const writeAll = () => {
    for (const slice of slices) if (current(slice) !== written.get(slice)) void write(slice);
  };
  store.subscribe(writeAll);
  writeAll();
}
