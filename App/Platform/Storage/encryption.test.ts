import type * as secretText from './encryption';

jest.unmock('@/Platform/Storage/encryption');
jest.mock('../os', () => ({ os: 'android' }));

/** The system's secure store, and which of its entries can neither be read nor written now. */
const mockHeld = new Map<string, string>();
let mockFails = (_entry: string) => false;
const mockAsk = async <Answer>(entry: string, answer: () => Answer) => {
  if (mockFails(entry)) throw new Error('Keystore operation failed');
  return answer();
};
jest.mock('expo-secure-store', () => ({
  getItemAsync: (entry: string) => mockAsk(entry, () => mockHeld.get(entry) ?? null),
  setItemAsync: (entry: string, key: string) => mockAsk(entry, () => mockHeld.set(entry, key)),
}));

const mockKey = (name: string) => ({ name, encoded: async () => name });
let mockMade = 0;
jest.mock('expo-crypto', () => ({
  AESEncryptionKey: {
    import: async (name: string) => mockKey(name),
    generate: async () => mockKey(`key ${++mockMade}`),
  },
  AESSealedData: { fromCombined: (sealed: string) => sealed },
  aesEncryptAsync: async (text: Uint8Array, { name }: { name: string }) => ({
    combined: async () => `${name}: ${Buffer.from(text)}`,
  }),
  aesDecryptAsync: async (sealed: string, { name }: { name: string }) => {
    const [sealedWith, text = ''] = sealed.split(': ');
    if (sealedWith !== name) throw new Error(`${sealed} is not by ${name}`);
    return Buffer.from(text);
  },
}));

beforeEach(() => {
  jest.useFakeTimers();
  mockHeld.clear();
  mockFails = () => false;
});

/** One run of the app, which knows nothing of the last. */
const start = () => {
  jest.resetModules();
  const { encryptText, decryptText } = jest.requireActual<typeof secretText>('./encryption');
  /** Nothing for what cannot be done within a second. */
  const soon = async (work: Promise<string>) => {
    let done: string | undefined;
    work.then(
      (text) => {
        done = text;
      },
      () => {},
    );
    await jest.advanceTimersByTimeAsync(1000);
    return done;
  };
  return {
    write: (text: string) => soon(encryptText(text)),
    read: (sealed = '') => soon(decryptText(sealed)),
  };
};

test('a phone that has just woken up is asked again, and the stored login is read', async () => {
  const login = await start().write('login');
  const begun = Date.now();
  mockFails = () => Date.now() < begun + 300;
  expect(await start().read(login)).toBe('login');
});

test('who signs in after the system has broken the first key stays signed in', async () => {
  const old = await start().write('old login');
  mockFails = (entry) => entry === 'secretTextKey';
  const first = start();
  expect(await first.read(old)).toBeUndefined();
  const login = await first.write('login');
  expect(await start().read(login)).toBe('login');
});

test('a store that refuses for 20 s signs nobody out for good, nor loses what is written meanwhile', async () => {
  const login = await start().write('login');
  const over = Date.now() + 20_000;
  mockFails = (entry) => entry === 'secretTextKey' && Date.now() < over;
  const refused = start();
  expect(await refused.read(login)).toBeUndefined();
  const settings = await refused.write('settings');
  await jest.advanceTimersByTimeAsync(20_000);
  const next = start();
  expect(await next.read(login)).toBe('login');
  expect(await next.read(settings)).toBe('settings');
});
