/*
 * Starts one of four login methods, either on a tap or automatically from the screen params. Phone
 * and email only open another screen, which receives the success action and the key of the screen
 * to go back to. Facebook and Google first request a token, store it in the session and then
 * dispatch `loginRequest`. Taps and automatic starts share `signInWith`, so both are tracked in
 * the same way, except for binding a phone number, which opens its screen directly.
 */
import { useEffect, useEffectEvent } from 'react';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { useTranslate } from '@/I18n/translator';
import { navigate } from '@/Navigation/actions';
import type { BindParams, FastActionType } from '@/Navigation/RouteParams';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import type { LoginMethod } from '../parseMember';
import { SessionActions } from '../SessionRedux';
import { useSocialSignIn } from './useSocialSignIn';

const taps: Readonly<Record<LoginMethod, string>> = {
  phone: EVT_ACTION.LOGIN_VIEW_TAP_MOBILE,
  facebook: EVT_ACTION.LOGIN_VIEW_TAP_FACEBOOK,
  google: EVT_ACTION.LOGIN_VIEW_TAP_GOOGLE,
  email: EVT_ACTION.LOGIN_VIEW_TAP_EMAIL,
};

const fastActions: Readonly<Record<FastActionType, LoginMethod | 'binding'>> = {
  BIND_PHONE: 'binding',
  PHONE_LOGIN: 'phone',
  FACEBOOK_LOGIN: 'facebook',
  GOOGLE_LOGIN: 'google',
  EMAIL_LOGIN: 'email',
};

/** Delay before the Google sign-in starts automatically, in milliseconds. Google's SDK may not be ready earlier. */
const GOOGLE_DELAY = 500;

/**
 * Returns a function that starts a login method. The screen param `fastInAction` starts a method automatically.
 *
 * `onEnd` is called after each Google sign-in, and if a Facebook sign-in fails or is canceled.
 */
export function useStartLogin(trackTap: (action: string) => void, onEnd: () => void) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { requestToken } = useSocialSignIn();
  const { key, params = {} } = useScreen<'Login'>();
  // Without a `backScreenKey` from the opener, the next screens get the key of this screen.
  const { fastInAction, loginCallback, backScreenKey = key } = params;
  // `loginCallback` is used only if `successAction` is undefined.
  const { successAction = loginCallback } = params;
  const open = (
    routeName: 'LoginWithPhoneNumber' | 'LoginWithEmail' | 'BindPhoneNumber',
    ownParams: BindParams,
  ) => dispatch(navigate(routeName, { ...ownParams, successAction, backScreenKey }));

  const methods: Readonly<Record<LoginMethod, (customTransition?: 'SKIP') => void>> = {
    phone: (customTransition) =>
      open('LoginWithPhoneNumber', { title: t('phoneLogin'), customTransition }),
    email: (customTransition) =>
      open('LoginWithEmail', {
        title: t('emailLogin'),
        isAuthenticateAction: true,
        customTransition,
      }),
    async facebook() {
      const token = await requestToken('facebook');
      // With a token, don't call `onEnd`: the saga of `loginRequest` closes the screen after the sign-in.
      if (!token) return onEnd();
      dispatch(SessionActions.setFacebookToken(token));
      dispatch(SessionActions.loginRequest('facebook', token));
    },
    async google() {
      const token = await requestToken('google');
      if (token) {
        dispatch(SessionActions.setGoogleToken(token));
        dispatch(SessionActions.loginRequest('google', token));
      }
      onEnd();
    },
  };
  const signInWith = (method: LoginMethod, transition?: 'SKIP') => {
    // Tracked before the method runs, so a sign-in that fails or is canceled counts as a tap too.
    trackTap(taps[method]);
    methods[method](transition);
  };

  const autoStart = fastInAction && fastActions[fastInAction];
  // An effect event, so that the timer calls the `signInWith` and `open` of the latest render
  // without restarting the effect.
  const start = useEffectEvent((method: LoginMethod | 'binding') => {
    if (method !== 'binding') return signInWith(method, 'SKIP');
    open('BindPhoneNumber', { title: t('bindPhone'), customTransition: 'SKIP' });
  });
  useEffect(() => {
    if (!autoStart) return;
    // `GOOGLE_LOGIN` becomes `google` and waits 500 ms, while `PHONE_LOGIN` becomes `phone` and
    // waits 0 ms. The last argument is handed to `start` as its method. The cleanup cancels a
    // start that is still waiting when the screen unmounts.
    const timer = setTimeout(start, autoStart === 'google' ? GOOGLE_DELAY : 0, autoStart);
    return () => clearTimeout(timer);
  }, [autoStart]);

  return { signInWith, isAutoStarted: autoStart !== undefined };
}
