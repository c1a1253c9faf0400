/*
 * Imitates encryption with plain strings, so that tests can store sealed data and get the same
 * bytes back. Keys and sealed data can both be turned into text and restored from it.
 */
import { randomBytes } from 'node:crypto';

class EncryptionKey {
  readonly text: string;
  constructor(text: string) {
    this.text = text;
  }
  static generate = async () => new EncryptionKey(randomBytes(32).toString('hex'));
  static import = async (text: string) => new EncryptionKey(text);
  encoded = async () => this.text;
}

class SealedData {
  readonly text: string;
  constructor(text: string) {
    this.text = text;
  }
  static fromCombined = (text: string) => new SealedData(text);
  combined = async () => this.text;
}

/** Mocks the system's AES functions. Data isn't really encrypted, but only the same key can decrypt it. */
export const mockedCiphers = {
  EncryptionKey,
  SealedData,
  encryptAsync: async (bytes: Uint8Array, key: EncryptionKey) =>
    new SealedData(`${key.text} ${Buffer.from(bytes).toString('hex')}`),
  decryptAsync: async ({ text }: SealedData, key: EncryptionKey) => {
    // The first space ends the key, so a key's text must not contain one. Key `ab` with the bytes
    // 1 and 255 is sealed as `ab 01ff`.
    const [keyText, content = ''] = text.split(' ');
    if (keyText !== key.text) throw new Error('encrypted with another key');
    return new Uint8Array(Buffer.from(content, 'hex'));
  },
};
