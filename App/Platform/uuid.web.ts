import type * as phone from './uuid';

/** `crypto.randomUUID` requires https, but phones may open the browser build via http. */
export function randomUUID() {
  const bytes = Array.from(crypto.getRandomValues(new Uint8Array(16)));
  const hex = bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('');
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20)}`;
}

({ randomUUID }) satisfies typeof phone;
