import { get, mergeWith, set } from 'immutable';
import type { Store } from 'redux';
import { logError } from '@/Platform/log';
import { decryptText, encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import type { Action } from './action';
import { parseImmutable, stringifyImmutable } from './encoding';
import { StartupActions } from './StartupRedux';
import type { Slice, Stored } from './slice';

export type PersistConfig = {
  /** Prefix of the storage keys. */
  prefix: string;
  /** Five digits. A new version drops all stored slices. Without a version, stored slices are always kept. */
  reducerVersion?: string;
};

const VERSION_KEY = 'reducerVersion';

/** Maximum length of a stored slice, in characters. The limit for the whole app is about five times as high. */
const MAX_LENGTH = 1_000_000;

type StoredSlice = Slice & { stored: Stored<unknown>; storageKey: string };
type State = Readonly<Record<string, unknown>>;
export type Restore = Action & { slices: Record<string, unknown> };
export const RESTORE = 'RESTORE_SLICES';

/** Restores the stored slices, dispatches `startup` and then persists every change. */
export async function updateReducers(
  store: Store,
  slices: readonly Slice[],
  { prefix, reducerVersion }: PersistConfig,
  prepared?: Promise<unknown>,
): Promise<void> {
  const storedSlices = slices.flatMap(({ stored, ...slice }): StoredSlice[] =>
    stored ? [{ ...slice, stored, storageKey: prefix + slice.key }] : [],
  );
  let restored: Record<string, unknown> = {};
  try {
    restored = await restoreSlices(storedSlices, reducerVersion);
    await prepared;
  } catch (error) {
    logError('restoring the state', error);
  }
  store.dispatch<Restore>({ type: RESTORE, slices: restored });
  persistSliceChanges(store, storedSlices, restored);
  store.dispatch(StartupActions.startup());
}

async function restoreSlices(
  slices: readonly StoredSlice[],
  version?: string,
): Promise<Record<string, unknown>> {
  // Start reading the slices before checking the version. Otherwise storage requests of other modules would delay them.
  const reading = Promise.all(slices.map(readSlice));
  if (version && (await hasStateVersionChanged(version))) {
    await Promise.all(slices.map(({ storageKey }) => storage.remove(storageKey)));
    await storage.set(VERSION_KEY, version);
    return {};
  }
  const states = await reading;
  return Object.fromEntries(
    slices.flatMap((slice, at) => (states[at] == null ? [] : [[slice.key, states[at]]])),
  );
}

async function hasStateVersionChanged(version: string): Promise<boolean> {
  const storedVersion = await storage.get(VERSION_KEY).catch(() => '');
  if (storedVersion === null || /^\d{5}$/.test(storedVersion)) return storedVersion !== version;
  // If the stored version number is unreadable or corrupt, keep the stored slices and only replace the number.
  storage.set(VERSION_KEY, version).catch(() => {});
  return false;
}

/** Reads a stored slice. Returns `null` if it is missing or unreadable, so that its initial state is used. */
async function readSlice(slice: StoredSlice): Promise<unknown> {
  const { key, initial, stored, storageKey } = slice;
  try {
    const storedText = await storage.get(storageKey);
    if (storedText === null) return null;
    const text = stored.secret ? await decryptText(storedText) : storedText;
    // Earlier versions of the app added a checksum in a second line.
    const fields = parseImmutable(text.split('\n', 1)[0] ?? '') as State;
    const state = resetTransientFields(mergeWith(selectValidField, initial, fields), slice);
    return stored.read ? stored.read(state) : state;
  } catch (error) {
    logError(`reading the stored ${key}`, error);
    return null;
  }
}

const getType = (value: unknown) => Object.prototype.toString.call(value);

/** Returns the stored value of a field, or the initial one if their types differ. An initial `null` matches any type. */
const selectValidField = (initial: unknown, stored: unknown) =>
  initial == null || getType(stored) === getType(initial) ? stored : initial;

/** Resets the fields that are not persisted. */
const resetTransientFields = (state: unknown, { initial, stored }: StoredSlice): unknown =>
  (stored.transient ?? []).reduce(
    // The casts are safe: only states with fields have transient ones.
    (fields, name) => set(fields, name, get(initial as State, name)),
    state as State,
  );

function serializeSlice(state: unknown, slice: StoredSlice): string {
  const persistentState = resetTransientFields(state, slice);
  return stringifyImmutable(slice.stored.write?.(persistentState) ?? persistentState);
}

const pendingWrites = new Set<Promise<void>>();

/** Waits until the current state is written to the device. */
export async function waitForPendingWrites(): Promise<void> {
  await Promise.all(pendingWrites);
}

function persistSliceChanges(store: Store, slices: readonly StoredSlice[], restored: State) {
  const writtenStates = new Map(
    slices.map((slice) => [slice, restored[slice.key] ?? slice.initial]),
  );
  const writtenTexts = new Map<StoredSlice, string>();
  const writing = new Set<StoredSlice>();

  // Never writes the same slice twice at the same time. Otherwise an older state could overwrite a newer one.
  const write = async (slice: StoredSlice) => {
    if (writing.has(slice)) return;
    writing.add(slice);
    for (let state = getState(slice); state !== writtenStates.get(slice); state = getState(slice)) {
      const previousState = writtenStates.get(slice);
      writtenStates.set(slice, state);
      try {
        const previousText = writtenTexts.get(slice) ?? serializeSlice(previousState, slice);
        const text = serializeSlice(state, slice);
        writtenTexts.set(slice, text);
        // Skip writing if the text is the same: most changes only affect transient fields.
        if (text === previousText) continue;
        if (text.length > MAX_LENGTH) throw new Error(`${text.length} characters are too many`);
        await storage.set(slice.storageKey, slice.stored.secret ? await encryptText(text) : text);
      } catch (error) {
        logError(`storing ${slice.key}`, error);
        writtenTexts.set(slice, '');
      }
    }
    writing.delete(slice);
  };
  const getState = (slice: StoredSlice) => (store.getState() as State)[slice.key];
  const writeAll = () => {
    for (const slice of slices) {
      if (getState(slice) === writtenStates.get(slice)) continue;
      const pendingWrite = write(slice).finally(() => pendingWrites.delete(pendingWrite));
      pendingWrites.add(pendingWrite);
    }
  };
  store.subscribe(writeAll);
  writeAll();
}
