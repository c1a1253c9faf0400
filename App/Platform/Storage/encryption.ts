import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { os } from '../os';

/** A key of ours in the system's secure store. */
type Entry = {
  name: string;
  service: Pick<SecureStore.SecureStoreOptions, 'keychainService'>;
  /** Before the texts that it has sealed. */
  mark: string;
  key?: Promise<AESEncryptionKey>;
};

const main: Entry = { name: 'secretTextKey', service: {}, mark: '' };
/** Android can break its own key to an entry for good, and then neither reads nor writes there. This has another. */
const spare: Entry = {
  name: 'spareTextKey',
  service: { keychainService: 'spare' },
  mark: 'spare:',
};

let current = main;

/** Text that only this installation can read: the key lives in the system's secure store. */
export async function encryptText(text: string): Promise<string> {
  try {
    return await seal(text, current);
  } catch (error) {
    if (os === 'ios') throw error;
    // A store that only refuses just now does no harm: each text says which key it needs.
    current = spare;
    return seal(text, spare);
  }
}

async function seal(text: string, entry: Entry) {
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), await keyOf(entry));
  return entry.mark + (await sealed.combined('base64'));
}

/** Fails when the text was sealed with another key or was changed. */
export async function decryptText(text: string): Promise<string> {
  const entry = text.startsWith(spare.mark) ? spare : main;
  const sealed = AESSealedData.fromCombined(text.slice(entry.mark.length));
  return new TextDecoder().decode(await aesDecryptAsync(sealed, await keyOf(entry)));
}

const keyOf = (entry: Entry) => {
  entry.key ??= readOrMakeKey(entry).catch((error) => {
    entry.key = undefined;
    throw error;
  });
  return entry.key;
};

async function readOrMakeKey(entry: Entry) {
  const held = await heldKey(entry);
  if (held) return AESEncryptionKey.import(held, 'base64');
  const made = await AESEncryptionKey.generate();
  await SecureStore.setItemAsync(entry.name, await made.encoded('base64'), {
    ...entry.service,
    // A push can start the app while the phone is locked.
    keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK,
  });
  return made;
}

/** A phone that has just woken up can refuse at first; without the key the reader would be signed out. */
async function heldKey({ name, service }: Entry): Promise<string | null> {
  for (const pause of [100, 400]) {
    try {
      return await SecureStore.getItemAsync(name, service);
    } catch {
      await new Promise<void>((resolve) => setTimeout(resolve, pause));
    }
  }
  return SecureStore.getItemAsync(name, service);
}
