/*
 * Plays the providers' part with the results held in `device.socialAccounts`: an `Error` is
 * thrown, anything else is returned. Google's last result also answers the silent call until
 * sign-out.
 */
import { device } from './BrowserOnly/browserDevice.web';
import type * as phone from './socialSignIn';

const createMockSignIn = (method: phone.SocialMethod) => async () => {
  const result = device.socialAccounts.get()[method];
  if (result instanceof Error) throw result;
  return result;
};

let googleToken: string | null = null;

export const signInWith: typeof phone.signInWith = {
  facebook: createMockSignIn('facebook'),
  async google() {
    // If this throws, the earlier token stays.
    googleToken = await createMockSignIn('google')();
    return googleToken;
  },
};

export const getGoogleTokenSilently = async () => googleToken;

export async function signOutOfGoogle() {
  googleToken = null;
}

({ signInWith, getGoogleTokenSilently, signOutOfGoogle }) satisfies typeof phone;
