/*
 * Provides one function per login method and starts one of them if the route param `fastInAction`
 * asks for it. Phone and email open a further screen, while Facebook and Google get a token first
 * and then dispatch the login request. Manual and automatic starts both go through `signInBy`, so
 * both are tracked; only the phone binding bypasses it.
 */
import { useEffect, useEffectEvent } from 'react';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { useTranslate } from '@/I18n/translator';
import { navigate } from '@/Navigation/actions';
import type { BindParams, FastActionType } from '@/Navigation/RouteParams';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import type { LoginMethod } from '../readMember';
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

/** Google's part of the phone has to be ready before it is asked. */
const GOOGLE_DELAY = 500;

/**
 * What the ways to sign in do on the login chooser; the one that its `fastInAction` names begins at once.
 * `leave` is called when Google or Facebook have nobody to sign in, and once Google has.
 */
export function useLoginMethods(trackView: (action: string) => void, leave: () => void) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { askWho } = useSocialSignIn();
  const { key, params = {} } = useScreen<'Login'>();
  // Without a `backScreenKey`, the next screens get the key of this one.
  const { fastInAction, loginCallback, backScreenKey = key } = params;
  const { successAction = loginCallback } = params;
  // The shared values come last, so `own` cannot replace them.
  const ask = (
    routeName: 'LoginWithPhoneNumber' | 'LoginWithEmail' | 'BindPhoneNumber',
    own: BindParams,
  ) => dispatch(navigate(routeName, { ...own, successAction, backScreenKey }));

  const methods: Readonly<Record<LoginMethod, (customTransition?: 'SKIP') => void>> = {
    phone: (customTransition) =>
      ask('LoginWithPhoneNumber', { title: t('phoneLogin'), customTransition }),
    email: (customTransition) =>
      ask('LoginWithEmail', {
        title: t('emailLogin'),
        isAuthenticateAction: true,
        customTransition,
      }),
    async facebook() {
      const token = await askWho('facebook');
      if (!token) return leave();
      // The token is stored before the login request is dispatched, so it is already in place when
      // that request is handled.
      dispatch(SessionActions.setFacebookToken(token));
      dispatch(SessionActions.loginRequest('facebook', token));
    },
    async google() {
      const token = await askWho('google');
      if (token) {
        dispatch(SessionActions.setGoogleToken(token));
        dispatch(SessionActions.loginRequest('google', token));
      }
      // Runs with or without a token, unlike in `facebook`, which leaves only without one.
      leave();
    },
  };
  const signInBy = (method: LoginMethod, transition?: 'SKIP') => {
    trackView(taps[method]);
    methods[method](transition);
  };

  const fast = fastInAction && fastActions[fastInAction];
  // As an effect event, it uses the values of the latest render without being a dependency, so a
  // new render does not restart the timer.
  const begin = useEffectEvent((what: LoginMethod | 'binding') => {
    if (what !== 'binding') return signInBy(what, 'SKIP');
    ask('BindPhoneNumber', { title: t('bindPhone'), customTransition: 'SKIP' });
  });
  useEffect(() => {
    if (!fast) return;
    const timer = setTimeout(begin, fast === 'google' ? GOOGLE_DELAY : 0, fast);
    // Cancels a start that is still pending when the screen closes, for example within the delay
    // for Google.
    return () => clearTimeout(timer);
  }, [fast]);

  // `hasBegun` is true from the first render, before the timer fires, so the caller can decide at
  // once what to draw.
  return { signInBy, hasBegun: fast !== undefined };
}
