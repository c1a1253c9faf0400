import type * as phone from './encryption';

// The key never leaves the browser's own keeping: it is stored as a handle that cannot be exported.
export async function encryptText(text: string): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const sealed = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv },
    await key(),
    new TextEncoder().encode(text),
  );
  return btoa(String.fromCharCode(...iv)) + toBase64(new Uint8Array(sealed));
}

export async function decryptText(text: string): Promise<string> {
  const iv = fromBase64(text.slice(0, 16));
  const opened = await crypto.subtle.decrypt(
    { name: 'AES-GCM', iv },
    await key(),
    fromBase64(text.slice(16)),
  );
  return new TextDecoder().decode(opened);
}

const toBase64 = (bytes: Uint8Array) =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));

let pending: Promise<CryptoKey> | undefined;
const key = () => {
  pending ??= readOrMakeKey().catch((error) => {
    pending = undefined;
    throw error;
  });
  return pending;
};

async function readOrMakeKey(): Promise<CryptoKey> {
  const database = await settled(indexedDB.open('secretText', 1), (opening) => {
    opening.onupgradeneeded = () => opening.result.createObjectStore('keys');
  });
  const keys = (mode: IDBTransactionMode) => database.transaction('keys', mode).objectStore('keys');
  const held: CryptoKey | undefined = await settled(keys('readonly').get('main'));
  if (held) return held;
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  await settled(keys('readwrite').put(made, 'main'));
  return made;
}

function settled<Result, Request extends IDBRequest<Result>>(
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
