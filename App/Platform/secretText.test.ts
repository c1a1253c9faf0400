/*
 * Checks that reading the key survives a secure store that fails twice. The mocked decryption puts
 * the key into its result, which shows that the stored key was used.
 */
import { getItemAsync, setItemAsync } from 'expo-secure-store';
import { decryptText } from './secretText';

jest.unmock('@/Platform/secretText');
jest.mock('expo-secure-store', () => ({ getItemAsync: jest.fn(), setItemAsync: jest.fn() }));
jest.mock('expo-crypto', () => ({
  AESEncryptionKey: { import: async (key: string) => key },
  AESSealedData: { fromCombined: (sealed: string) => sealed },
  aesDecryptAsync: async (sealed: string, key: string) => Buffer.from(`${sealed} by ${key}`),
}));

test('a secure store that fails at the start is asked again, and the stored login is read', async () => {
  jest.useFakeTimers();
  jest
    .mocked(getItemAsync)
    .mockRejectedValueOnce(new Error('locked'))
    .mockRejectedValueOnce(new Error('locked'))
    .mockResolvedValue('the key');
  const read = Promise.all([decryptText('auth'), decryptText('session')]);
  // Runs through the pauses of 100 and 400 ms between the attempts.
  await jest.runAllTimersAsync();
  expect(await read).toEqual(['auth by the key', 'session by the key']);
  // Two failures and one success: both texts share one pending read of the key.
  expect(getItemAsync).toHaveBeenCalledTimes(3);
  // A new key would replace the stored one and make older texts unreadable.
  expect(setItemAsync).not.toHaveBeenCalled();
});
