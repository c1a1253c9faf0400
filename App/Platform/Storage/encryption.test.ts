/*
 * Checks which texts can be decrypted after the secure store has failed for a while or for good.
 * The simulated encryption just puts the key's name before the text, so decrypting with another
 * key throws. `mockEntries` outlives a `launch`, which reloads the module and so clears what it
 * kept in memory. Timers and clock are simulated, so outages take no real time.
 */
import type * as encryption from './encryption';

jest.unmock('@/Platform/Storage/encryption');
jest.mock('../os', () => ({ os: 'android' }));

/**
 * Simulates the system's secure store. `mockFails` returns true for entries that currently can't be read or written.
 */
const mockEntries = new Map<string, string>();
let mockFails = (_entry: string) => false;
/**
 * Asks `mockFails` at each access, so that an outage can end between two attempts.
 */
const mockAccess = async <Result>(entry: string, access: () => Result) => {
  if (mockFails(entry)) throw new Error('Keystore operation failed');
  return access();
};
jest.mock('expo-secure-store', () => ({
  getItemAsync: (entry: string) => mockAccess(entry, () => mockEntries.get(entry) ?? null),
  setItemAsync: (entry: string, key: string) =>
    mockAccess(entry, () => mockEntries.set(entry, key)),
}));

/**
 * `encoded` returns the name and `import` accepts it, so a key survives being stored as text.
 */
const mockKey = (name: string) => ({ name, encoded: async () => name });
/**
 * Not reset between tests, so no two generated keys share a name.
 */
let mockKeyCount = 0;
jest.mock('expo-crypto', () => ({
  AESEncryptionKey: {
    import: async (name: string) => mockKey(name),
    generate: async () => mockKey(`key ${++mockKeyCount}`),
  },
  AESSealedData: { fromCombined: (sealed: string) => sealed },
  aesEncryptAsync: async (text: Uint8Array, { name }: { name: string }) => ({
    combined: async () => `${name}: ${Buffer.from(text)}`,
  }),
  aesDecryptAsync: async (sealed: string, { name }: { name: string }) => {
    // Splits "key 1: login" into "key 1" and "login". The test texts mustn't contain ": "
    // themselves, as the rest would be lost.
    const [sealedWith, text = ''] = sealed.split(': ');
    if (sealedWith !== name) throw new Error(`${sealed} was not encrypted with ${name}`);
    return Buffer.from(text);
  },
}));

beforeEach(() => {
  jest.useFakeTimers();
  mockEntries.clear();
  mockFails = () => false;
});

/** Simulates an app launch. */
const launch = () => {
  jest.resetModules();
  const { encryptText, decryptText } = jest.requireActual<typeof encryption>('./encryption');
  /** Returns the result of `work`, or undefined if it takes more than a second. */
  const withinSecond = async (work: Promise<string>) => {
    let done: string | undefined;
    // A rejection leaves `done` undefined too, so failed and slow work look the same to the tests.
    work.then(
      (text) => {
        done = text;
      },
      () => {},
    );
    // Also moves `Date.now()`, so each read or write takes a full second of simulated time.
    await jest.advanceTimersByTimeAsync(1000);
    return done;
  };
  return {
    write: (text: string) => withinSecond(encryptText(text)),
    read: (sealed = '') => withinSecond(decryptText(sealed)),
  };
};

test('retries reading the key if the secure store fails after wake-up', async () => {
  const login = await launch().write('login');
  const startTime = Date.now();
  // The store fails for the first 300 ms only, so a retry within the second can still succeed.
  mockFails = () => Date.now() < startTime + 300;
  expect(await launch().read(login)).toBe('login');
});

test('uses the spare key if the system has broken the main one', async () => {
  const old = await launch().write('old login');
  // This entry fails for the rest of the test, while all others keep working.
  mockFails = (entry) => entry === 'secretTextKey';
  const first = launch();
  expect(await first.read(old)).toBeUndefined();
  const login = await first.write('login');
  // The main entry still fails in this launch, so the key of the new text must come from another
  // entry.
  expect(await launch().read(login)).toBe('login');
});

test('after the secure store failed for 20 s, older and newer texts can be decrypted', async () => {
  const login = await launch().write('login');
  const endTime = Date.now() + 20_000;
  mockFails = (entry) => entry === 'secretTextKey' && Date.now() < endTime;
  const failing = launch();
  expect(await failing.read(login)).toBeUndefined();
  const settings = await failing.write('settings');
  // The read and the write above took a second each, so the outage is over after these 20 s.
  await jest.advanceTimersByTimeAsync(20_000);
  const next = launch();
  // The main entry can be read again, but "settings" was written during the outage. Both texts
  // must be readable in the same launch, whichever key each was sealed with.
  expect(await next.read(login)).toBe('login');
  expect(await next.read(settings)).toBe('settings');
});
