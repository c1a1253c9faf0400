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
  /** Null until the user signs in with Google. Restored if the user has done so in an earlier session. */
  const [googleToken, setGoogleToken] = useState<string | null>(null);

  const restoreToken = useEffectEvent(() =>
    getGoogleTokenSilently(googleScopes).then(setGoogleToken, (error) =>
      logError('Google signin error', error),
    ),
  );
  useEffect(() => void restoreToken(), []);

  /** Opens the provider's sign-in. Returns its token for the member API, or null if the user cancels or it fails. */
  const requestToken = async (method: SocialMethod): Promise<string | null> => {
    try {
      if (method === 'facebook') {
        // iOS: without the tracking permission Facebook provides no token.
        if ((await getTrackingConsent(false)) === 'granted') {
          return await signInWith.facebook(AppConstants.FACEBOOK_PERMISSIONS);
        }
        // Show only an explanation: Apple doesn't allow apps to require the tracking permission for a sign-in.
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
