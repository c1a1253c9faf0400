import { device } from './BrowserOnly/browserDevice.web';
import type * as phone from './socialSignIn';

const ask = (method: phone.SocialMethod) => async () => {
  const answer = device.socialAccounts.get()[method];
  if (answer instanceof Error) throw answer;
  return answer;
};

let googleToken: string | null = null;

export const signInWith: typeof phone.signInWith = {
  facebook: ask('facebook'),
  async google() {
    googleToken = await ask('google')();
    return googleToken;
  },
};

export const getGoogleTokenSilently = async () => googleToken;

export async function signOutOfGoogle() {
  googleToken = null;
}

({ signInWith, getGoogleTokenSilently, signOutOfGoogle }) satisfies typeof phone;
