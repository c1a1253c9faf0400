/*
 * Runs the phone's sign-in functions against a fake Google library whose state is `mockGoogle`.
 * The tests set that object, call the functions, then compare tokens or count dialogs. Nothing
 * resets it between tests.
 */
import { getGoogleTokenSilently, signInWith } from './socialSignIn';

jest.unmock('./socialSignIn');
jest.mock('./buildSettings', () => ({ buildSettings: { GOOGLE_WEB_CLIENT_ID: 'an app' } }));
jest.mock('./os', () => ({ os: 'android' }));
jest.mock('react-native-fbsdk-next', () => ({}));

/** Simulates the native library, which remembers the last account until sign-out. */
const mockGoogle = {
  isAvailable: true,
  dialogs: 0,
  chosen: '',
  last: null as string | null,
};
jest.mock('@react-native-google-signin/google-signin', () => ({
  GoogleSignin: {
    configure() {},
    async hasPlayServices(wanted: { showPlayServicesUpdateDialog: boolean }) {
      if (mockGoogle.isAvailable) return true;
      if (wanted.showPlayServicesUpdateDialog) mockGoogle.dialogs++;
      throw new Error('Play services not available');
    },
    async signIn() {
      // A remembered account wins over `chosen`. Without the sign-out in `signInWith.google`, the
      // second round would yield 'refused' again instead of 'right'.
      mockGoogle.last ??= mockGoogle.chosen;
      return { type: 'success' };
    },
    signInSilently: async () => ({ type: mockGoogle.last ? 'success' : 'noSavedCredentialFound' }),
    async signOut() {
      mockGoogle.last = null;
    },
    // The account's name serves as its token, so a test sees which account was used.
    getTokens: async () => ({ accessToken: mockGoogle.last }),
  },
}));

test('the user can choose another Google account after one was rejected', async () => {
  for (const account of ['refused', 'right']) {
    mockGoogle.chosen = account;
    expect(await signInWith.google([])).toBe(account);
    expect(await getGoogleTokenSilently([])).toBe(account);
  }
});

test('the dialog about missing Google Play services only appears on sign-in', async () => {
  mockGoogle.isAvailable = false;
  await expect(getGoogleTokenSilently([])).rejects.toThrow();
  // The silent call passes `false` for the dialog, so the count stays 0 until `signInWith.google`
  // raises it to 1.
  expect(mockGoogle.dialogs).toBe(0);
  await expect(signInWith.google([])).rejects.toThrow();
  expect(mockGoogle.dialogs).toBe(1);
});
