import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { os } from '../os';

/** An encryption key in the system's secure store. */
type KeyEntry = {
  name: string;
  service: Pick<SecureStore.SecureStoreOptions, 'keychainService'>;
  /** Prefix of all texts that are encrypted with this key. */
  prefix: string;
  key?: Promise<AESEncryptionKey>;
};

const main: KeyEntry = { name: 'secretTextKey', service: {}, prefix: '' };
/**
 * Replaces the `main` key if Android loses the system key that protects `main`. Another system key protects `spare`.
 */
const spare: KeyEntry = {
  name: 'spareTextKey',
  service: { keychainService: 'spare' },
  prefix: 'spare:',
};

let current = main;

/** Encrypts text so that only this installation can read it. The key is in the system's secure store. */
export async function encryptText(text: string): Promise<string> {
  try {
    return await encryptWithKey(text, current);
  } catch (error) {
    if (os === 'ios') throw error;
    // `main` is unavailable, so use `spare` until the app restarts. The prefix of each text identifies its key.
    current = spare;
    return encryptWithKey(text, spare);
  }
}

async function encryptWithKey(text: string, entry: KeyEntry) {
  const encrypted = await aesEncryptAsync(
    new TextEncoder().encode(text),
    await getEncryptionKey(entry),
  );
  return entry.prefix + (await encrypted.combined('base64'));
}

/** Decrypts a text from `encryptText`. Rejects if the text was encrypted with another key or has been modified. */
export async function decryptText(text: string): Promise<string> {
  const entry = text.startsWith(spare.prefix) ? spare : main;
  const encrypted = AESSealedData.fromCombined(text.slice(entry.prefix.length));
  return new TextDecoder().decode(await aesDecryptAsync(encrypted, await getEncryptionKey(entry)));
}

const getEncryptionKey = (entry: KeyEntry) => {
  entry.key ??= loadOrCreateKey(entry).catch((error) => {
    entry.key = undefined;
    throw error;
  });
  return entry.key;
};

async function loadOrCreateKey(entry: KeyEntry) {
  const stored = await readStoredKey(entry);
  if (stored) return AESEncryptionKey.import(stored, 'base64');
  const created = await AESEncryptionKey.generate();
  await SecureStore.setItemAsync(entry.name, await created.encoded('base64'), {
    ...entry.service,
    // The key must be readable while the phone is locked, as a push notification can launch the app then.
    keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK,
  });
  return created;
}

/** Returns null if there is no key. Retries, as the store can fail shortly after the phone wakes up. */
async function readStoredKey({ name, service }: KeyEntry): Promise<string | null> {
  for (const pause of [100, 400]) {
    try {
      return await SecureStore.getItemAsync(name, service);
    } catch {
      await new Promise<void>((resolve) => setTimeout(resolve, pause));
    }
  }
  return SecureStore.getItemAsync(name, service);
}
