import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';

const KEY_NAME = 'secretTextKey';

/** Text that only this installation can read: the key lives in the system's secure store. */
export async function encryptText(text: string): Promise<string> {
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), await key());
  return sealed.combined('base64');
}

/** Fails when the text was sealed with another key or was changed. */
export async function decryptText(sealed: string): Promise<string> {
  const bytes = await aesDecryptAsync(AESSealedData.fromCombined(sealed), await key());
  return new TextDecoder().decode(bytes);
}

let pending: Promise<AESEncryptionKey> | undefined;
const key = () => {
  pending ??= readOrMakeKey().catch((error) => {
    pending = undefined;
    throw error;
  });
  return pending;
};

async function readOrMakeKey() {
  const held = await heldKey();
  if (held) return AESEncryptionKey.import(held, 'base64');
  const made = await AESEncryptionKey.generate();
  await SecureStore.setItemAsync(KEY_NAME, await made.encoded('base64'), {
    // A push can start the app while the phone is locked.
    keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK,
  });
  return made;
}

/** A phone that has just woken up can refuse at first; without the key the reader would be signed out. */
async function heldKey(): Promise<string | null> {
  for (const pause of [100, 400]) {
    try {
      return await SecureStore.getItemAsync(KEY_NAME);
    } catch {
      await new Promise<void>((resolve) => setTimeout(resolve, pause));
    }
  }
  return SecureStore.getItemAsync(KEY_NAME);
}
