import { useEffect, useEffectEvent, useState } from 'react';
import { AppConstants } from '@/Backend/AppConstants';
import { useTranslate } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';
import { logError } from '@/Platform/log';
import { getTrackingConsent } from '@/Platform/Permissions/trackingConsent';
import { getGoogleTokenSilently, type SocialMethod, signInWith } from '@/Platform/socialSignIn';
import { useSelector } from '@/Store/hooks';

/** Returns a function that signs in with Google or Facebook, and the user's Google token. */
export function useSocialSignIn() {
  const t = useTranslate();
  const googleScopes = useSelector(({ app }) => app.appConfig.account.googleSignin.scopes);
  /** Null until the user has signed in with Google, in this session or an earlier one. */
  const [googleToken, setGoogleToken] = useState<string | null>(null);

  const restoreToken = useEffectEvent(() =>
    getGoogleTokenSilently(googleScopes).then(setGoogleToken, (error) =>
      logError('Google signin error', error),
    ),
  );
  useEffect(() => void restoreToken(), []);

  /** Opens the sign-in of Google or Facebook. Returns a token for the member API, or null if the sign-in fails. */
  const requestToken = async (method: SocialMethod): Promise<string | null> => {
    try {
      if (method === 'facebook') {
        // On iOS, Facebook returns a token only if the user has allowed tracking.
        if ((await getTrackingConsent(false)) === 'granted') {
          return await signInWith.facebook(AppConstants.FACEBOOK_PERMISSIONS);
        }
        // Facebook logins fail without the tracking permission. Apple forbids apps to insist on this permission, so
        // suggest another login method.
        showAlert({ title: t('facebookRefuses') });
        return null;
      }
      const token = await signInWith.google(googleScopes);
      setGoogleToken(token);
      return token;
    } catch (error) {
      if (method === 'facebook') showAlert({ title: `login has error: ${getErrorText(error)}` });
      else logError('Failed to login', error);
      return null;
    }
  };
  return { requestToken, googleToken };
}

const getErrorText = (error: unknown) => (error instanceof Error ? error.message : String(error));
