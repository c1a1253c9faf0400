import { useEffect, useEffectEvent, useState } from 'react';
import { AppConstants } from '@/Backend/AppConstants';
import { useTranslate } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';
import { logError } from '@/Platform/log';
import { getTrackingConsent } from '@/Platform/Permissions/trackingConsent';
import { getGoogleTokenSilently, type SocialMethod, signInWith } from '@/Platform/socialSignIn';
import { useSelector } from '@/Store/hooks';

/** Has Google or Facebook say who the reader is. */
export function useSocialSignIn() {
  const t = useTranslate();
  const googleScopes = useSelector(({ app }) => app.appConfig.account.googleSignin.scopes);
  /** Of who signed in there before, on this screen or on another day. */
  const [googleToken, setGoogleToken] = useState<string | null>(null);

  const remember = useEffectEvent(() =>
    getGoogleTokenSilently(googleScopes).then(setGoogleToken, (error) =>
      logError('Google signin error', error),
    ),
  );
  useEffect(() => void remember(), []);

  /** The token to show at the member service; nothing for who goes back or can't sign in there. */
  const askWho = async (method: SocialMethod): Promise<string | null> => {
    try {
      if (method === 'facebook') {
        // On iPhones Facebook gives no token of anybody else.
        if ((await getTrackingConsent(false)) === 'granted') {
          return await signInWith.facebook(AppConstants.FACEBOOK_PERMISSIONS);
        }
        // Apple allows no app to ask for that in return for a sign-in.
        showAlert({ title: t('facebookRefuses') });
        return null;
      }
      const token = await signInWith.google(googleScopes);
      setGoogleToken(token);
      return token;
    } catch (error) {
      if (method === 'facebook') showAlert({ title: `login has error: ${textOf(error)}` });
      else logError('Failed to login', error);
      return null;
    }
  };
  return { askWho, googleToken };
}

const textOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
