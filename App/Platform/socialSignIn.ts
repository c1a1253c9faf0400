import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { AccessToken, LoginManager, Settings } from 'react-native-fbsdk-next';
import { buildSettings } from './buildSettings';
import { logError } from './log';
import { os } from './os';
import { getTrackingConsent } from './Permissions/trackingConsent';

export type SocialMethod = 'facebook' | 'google';

type Scopes = readonly string[];

const { FACEBOOK_APP_ID, GOOGLE_IOS_CLIENT_ID, GOOGLE_WEB_CLIENT_ID } = buildSettings;

/** Throws if the build has no key for the provider. Without a key, the provider's SDK would crash the app. */
function requireProviderKey(providerKey: string | undefined) {
  if (!providerKey) throw new Error('This build has no key for this provider');
}

function configureGoogleSignIn(scopes: Scopes) {
  requireProviderKey(os === 'ios' ? GOOGLE_IOS_CLIENT_ID : GOOGLE_WEB_CLIENT_ID);
  GoogleSignin.configure({
    iosClientId: GOOGLE_IOS_CLIENT_ID,
    webClientId: GOOGLE_WEB_CLIENT_ID,
    scopes: [...scopes],
  });
}

/** Configures Google sign-in and checks for Google Play services, which some Android phones lack. */
async function prepareGoogleSignIn(scopes: Scopes, showPlayServicesUpdateDialog: boolean) {
  configureGoogleSignIn(scopes);
  await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog });
}

/**
 * Signs in with the provider and returns an access token, or null if the user cancels.
 * Rejects with the provider's error.
 */
export const signInWith: Record<SocialMethod, (scopes: Scopes) => Promise<string | null>> = {
  async facebook(scopes) {
    requireProviderKey(FACEBOOK_APP_ID);
    Settings.initializeSDK();
    await Settings.setAdvertiserTrackingEnabled((await getTrackingConsent(true)) === 'granted');
    // Sign out first, otherwise Facebook only accepts the previous account.
    LoginManager.logOut();
    const { isCancelled } = await LoginManager.logInWithPermissions([...scopes]);
    if (isCancelled) return null;
    const token = await AccessToken.getCurrentAccessToken();
    // Sign out of the SDK at once, as it would store the token unencrypted on Android.
    LoginManager.logOut();
    return token?.accessToken ?? null;
  },
  async google(scopes) {
    await prepareGoogleSignIn(scopes, true);
    // Sign out first, so that the user can choose an account. Otherwise Google would use the last one without asking.
    await GoogleSignin.signOut().catch((error) =>
      logError('signing out of the previous Google account', error),
    );
    const { type } = await GoogleSignin.signIn();
    return type === 'success' ? (await GoogleSignin.getTokens()).accessToken : null;
  },
};

/** The token of a previous sign-in with Google, or null. Doesn't show any dialog. */
export async function getGoogleTokenSilently(scopes: Scopes): Promise<string | null> {
  await prepareGoogleSignIn(scopes, false);
  const { type } = await GoogleSignin.signInSilently();
  return type === 'success' ? (await GoogleSignin.getTokens()).accessToken : null;
}

/** Makes Google ask for the account at the next sign-in. Never throws. */
export async function signOutOfGoogle(): Promise<void> {
  try {
    configureGoogleSignIn([]);
    await GoogleSignin.signOut();
  } catch (error) {
    logError('signing out of Google', error);
  }
}
