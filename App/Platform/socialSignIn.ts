import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { AccessToken, LoginManager, Settings } from 'react-native-fbsdk-next';
import { buildSettings } from './buildSettings';
import { logError } from './log';
import { os } from './os';
import { getTrackingConsent } from './Permissions/trackingConsent';

export type SocialMethod = 'facebook' | 'google';

type Scopes = readonly string[];

const { FACEBOOK_APP_ID, GOOGLE_IOS_CLIENT_ID, GOOGLE_WEB_CLIENT_ID } = buildSettings;

/** Without its setting a service would end the app. */
function need(setting: string | undefined) {
  if (!setting) throw new Error('This build has no key of the service');
}

function configureGoogle(scopes: Scopes) {
  need(os === 'ios' ? GOOGLE_IOS_CLIENT_ID : GOOGLE_WEB_CLIENT_ID);
  GoogleSignin.configure({
    iosClientId: GOOGLE_IOS_CLIENT_ID,
    webClientId: GOOGLE_WEB_CLIENT_ID,
    scopes: [...scopes],
  });
}

/** Some Android phones lack what this needs; the system's own alert about it is only for who wants to sign in. */
async function startGoogle(scopes: Scopes, showPlayServicesUpdateDialog: boolean) {
  configureGoogle(scopes);
  await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog });
}

/**
 * Has the reader say at the service who he is: the token that proves it, or nothing when he goes back.
 * Fails with what the service says.
 */
export const signInWith: Record<SocialMethod, (scopes: Scopes) => Promise<string | null>> = {
  async facebook(scopes) {
    need(FACEBOOK_APP_ID);
    Settings.initializeSDK();
    await Settings.setAdvertiserTrackingEnabled((await getTrackingConsent(true)) === 'granted');
    // Else the service refuses everybody but the one before.
    LoginManager.logOut();
    const { isCancelled } = await LoginManager.logInWithPermissions([...scopes]);
    if (isCancelled) return null;
    const token = await AccessToken.getCurrentAccessToken();
    // It would keep the token where Android protects nothing.
    LoginManager.logOut();
    return token?.accessToken ?? null;
  },
  async google(scopes) {
    await startGoogle(scopes, true);
    // Else it takes the last account without asking, and one that was refused could not be exchanged.
    await GoogleSignin.signOut().catch((error) => logError('leaving the last account', error));
    const { type } = await GoogleSignin.signIn();
    return type === 'success' ? (await GoogleSignin.getTokens()).accessToken : null;
  },
};

/** The token of who signed in with Google before, on any day. It asks him nothing. */
export async function getGoogleTokenSilently(scopes: Scopes): Promise<string | null> {
  await startGoogle(scopes, false);
  const { type } = await GoogleSignin.signInSilently();
  return type === 'success' ? (await GoogleSignin.getTokens()).accessToken : null;
}

/** The next sign-in with Google asks again who it is. Never fails. */
export async function signOutOfGoogle(): Promise<void> {
  try {
    configureGoogle([]);
    await GoogleSignin.signOut();
  } catch (error) {
    logError('signing out of Google', error);
  }
}
