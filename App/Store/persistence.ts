import { get, set } from 'immutable';
import type { Store } from 'redux';
import { logError } from '@/Platform/log';
import { decryptText, encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import type { Action } from './action';
import { decode, encode } from './encoding';
import { hasSameType, isPlainObject, resetInvalidFields } from './resetInvalidFields';
import { StartupActions } from './StartupRedux';
import type { Slice, Stored } from './slice';

/** How a store keeps its slices on the device. */
export type PersistConfig = {
  /** Put before the keys of the slices. */
  prefix: string;
  /** The layout of what is stored. What another layout left behind is dropped; without one nothing ever is. */
  reducerVersion?: string;
};

const VERSION_KEY = 'reducerVersion';

/** In letters, a fifth of what the device holds. A slice that outgrows it takes no place from the others. */
const LARGEST = 1_000_000;

type StoredSlice = Slice & { stored: Stored<unknown>; storageKey: string };
type State = Readonly<Record<string, unknown>>;
export type Restore = Action & { slices: Record<string, unknown> };
export const RESTORE = 'RESTORE_SLICES';

/** Brings the stored slices back, says that the app can start, and from then on keeps them stored. */
export async function updateReducers(
  store: Store,
  slices: readonly Slice[],
  { prefix, reducerVersion }: PersistConfig,
  prepared?: Promise<unknown>,
): Promise<void> {
  const kept = slices.flatMap(({ stored, ...slice }): StoredSlice[] =>
    stored ? [{ ...slice, stored, storageKey: prefix + slice.key }] : [],
  );
  let restored: Record<string, unknown> = {};
  try {
    restored = await restore(kept, reducerVersion);
    await prepared;
  } catch (error) {
    logError('restoring the state', error);
  }
  store.dispatch<Restore>({ type: RESTORE, slices: restored });
  writeChanges(store, kept, restored);
  store.dispatch(StartupActions.startup());
}

async function restore(
  slices: readonly StoredSlice[],
  layout?: string,
): Promise<Record<string, unknown>> {
  // A phone does one thing at a time: what the start asks of it while the layout comes would go first.
  const reading = Promise.all(slices.map(read));
  if (layout && (await isReplaced(layout))) {
    await Promise.all(slices.map(({ storageKey }) => storage.remove(storageKey)));
    await storage.set(VERSION_KEY, layout);
    return {};
  }
  const states = await reading;
  return Object.fromEntries(
    slices.flatMap((slice, at) => (states[at] == null ? [] : [[slice.key, states[at]]])),
  );
}

/** Whether what is stored has another layout than this one. */
async function isReplaced(layout: string): Promise<boolean> {
  const version = await storage.get(VERSION_KEY).catch(() => '');
  if (version === null || /^\d{5}$/.test(version)) return version !== layout;
  // One that cannot be read, or is damaged, is no reason to drop what the reader has.
  storage.set(VERSION_KEY, layout).catch(() => {});
  return false;
}

/** A slice that cannot be read starts fresh; the others are not touched by it. */
async function read(slice: StoredSlice): Promise<unknown> {
  const { key, initial, stored, storageKey } = slice;
  try {
    const held = await storage.get(storageKey);
    if (held === null) return null;
    const text = stored.secret ? await decryptText(held) : held;
    const decoded = decode(text.split('\n', 1)[0] ?? '');
    if (decoded === null || !hasSameType(decoded, initial)) {
      throw new Error('The text holds something else');
    }
    const state = withItsFields(decoded, initial);
    const fitting = resetInvalidFields(state, initial);
    if (fitting !== state) logError(`reading the stored ${key}`, 'some fields start afresh');
    const calm = atRest(fitting, slice);
    const usable = stored.read ? stored.read(calm) : calm;
    // Earlier versions wrote no sum.
    const isWhole = !stored.resetIfCorrupt || textOf(usable, slice).startsWith(text);
    return isWhole ? usable : afresh(usable, initial, stored.resetIfCorrupt);
  } catch (error) {
    logError(`reading the stored ${key}`, error);
    return null;
  }
}

type Fields = Readonly<Record<string, unknown>>;

/**
 * A plain state with the fields that its slice has now, new ones and no others, as records bring them themselves.
 * Only on its top level: deeper ones may lack what the publisher left out. What begins empty names no fields.
 */
function withItsFields(state: unknown, initial: unknown): unknown {
  const fields = isPlainObject(initial) ? Object.entries(initial) : [];
  if (!fields.length) return state;
  return Object.fromEntries(
    fields.map(([name, first]) => [name, get(state as Fields, name, first)]),
  );
}

const afresh = (state: unknown, initial: unknown, names: readonly string[] = []): unknown =>
  // Only slices with fields name some.
  names.reduce((fields, name) => set(fields, name, get(initial as Fields, name)), state as Fields);

/** Without what only this run knows. */
const atRest = (state: unknown, { initial, stored }: StoredSlice): unknown =>
  afresh(state, initial, stored.transient);

/** What a restart needs of a state. */
function textOf(state: unknown, slice: StoredSlice): string {
  const { write, resetIfCorrupt } = slice.stored;
  const calm = atRest(state, slice);
  const text = encode(write ? write(calm) : calm);
  // A value that is gone, or only looks like one, shows in the sum alone.
  return resetIfCorrupt ? `${text}\n${sumOf(text)}` : text;
}

function sumOf(text: string): number {
  let sum = 0;
  for (let at = 0; at < text.length; at++) sum = (Math.imul(sum, 31) + text.charCodeAt(at)) | 0;
  return sum;
}

const underWay = new Set<Promise<void>>();

/** Waits until the device holds what the store does now. */
export async function waitForPendingWrites(): Promise<void> {
  await Promise.all(underWay);
}

function writeChanges(store: Store, slices: readonly StoredSlice[], restored: State) {
  const written = new Map(slices.map((slice) => [slice, restored[slice.key] ?? slice.initial]));
  const texts = new Map<StoredSlice, string>();
  const writing = new Set<StoredSlice>();

  // One write at a time for each slice, so that an older state never lands on a newer one.
  const write = async (slice: StoredSlice) => {
    if (writing.has(slice)) return;
    writing.add(slice);
    for (let state = current(slice); state !== written.get(slice); state = current(slice)) {
      const before = written.get(slice);
      written.set(slice, state);
      try {
        const held = texts.get(slice) ?? textOf(before, slice);
        const text = textOf(state, slice);
        texts.set(slice, text);
        // Most changes are none for a restart.
        if (text === held) continue;
        if (text.length > LARGEST) throw new Error(`${text.length} letters are too many`);
        await storage.set(slice.storageKey, slice.stored.secret ? await encryptText(text) : text);
      } catch (error) {
        logError(`storing ${slice.key}`, error);
        texts.set(slice, '');
      }
    }
    writing.delete(slice);
  };
  const current = (slice: StoredSlice) => (store.getState() as State)[slice.key];
  const writeAll = () => {
    for (const slice of slices) {
      if (current(slice) === written.get(slice)) continue;
      const run = write(slice).finally(() => underWay.delete(run));
      underWay.add(run);
    }
  };
  store.subscribe(writeAll);
  writeAll();
}
