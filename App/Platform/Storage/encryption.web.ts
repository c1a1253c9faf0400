/*
 * Encrypts and decrypts text with AES-GCM under one key that the browser keeps in IndexedDB. Both
 * directions wait for the same cached promise, and the first call loads the key or creates and
 * stores it. A result is the base64 of a random IV, followed directly by the base64 of the
 * ciphertext.
 */
import type * as phone from './encryption';

// Encrypts text with a key that is stored in IndexedDB as a non-extractable `CryptoKey`.
export async function encryptText(text: string): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const encrypted = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv },
    await getEncryptionKey(),
    new TextEncoder().encode(text),
  );
  return btoa(String.fromCharCode(...iv)) + toBase64(new Uint8Array(encrypted));
}

export async function decryptText(text: string): Promise<string> {
  // The 12 bytes of the IV become exactly 16 base64 characters without padding, so the ciphertext
  // starts at 16.
  const iv = fromBase64(text.slice(0, 16));
  const decrypted = await crypto.subtle.decrypt(
    { name: 'AES-GCM', iv },
    await getEncryptionKey(),
    fromBase64(text.slice(16)),
  );
  return new TextDecoder().decode(decrypted);
}

const toBase64 = (bytes: Uint8Array) =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));

let keyPromise: Promise<CryptoKey> | undefined;
const getEncryptionKey = () => {
  // Concurrent callers share one promise, so they can't create competing keys. A failure clears
  // it, so the next call tries again.
  keyPromise ??= loadOrCreateKey().catch((error) => {
    keyPromise = undefined;
    throw error;
  });
  return keyPromise;
};

async function loadOrCreateKey(): Promise<CryptoKey> {
  const database = await toPromise(indexedDB.open('secretText', 1), (opening) => {
    opening.onupgradeneeded = () => opening.result.createObjectStore('keys');
  });
  // Each access needs its own transaction, as IndexedDB would end a shared one while `generateKey`
  // is awaited.
  const keys = (mode: IDBTransactionMode) => database.transaction('keys', mode).objectStore('keys');
  const stored: CryptoKey | undefined = await toPromise(keys('readonly').get('main'));
  if (stored) return stored;
  const created = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  await toPromise(keys('readwrite').put(created, 'main'));
  return created;
}

function toPromise<Result, Request extends IDBRequest<Result>>(
  request: Request & IDBRequest<Result>,
  prepare?: (request: Request) => void,
): Promise<Result> {
  return new Promise((resolve, reject) => {
    prepare?.(request);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

({ encryptText, decryptText }) satisfies typeof phone;
