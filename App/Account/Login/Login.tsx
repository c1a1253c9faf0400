/*
 * Offers the sign-in methods and starts the one that is pressed or named by `fastInAction`. Phone
 * and email lead to screens of their own; Facebook and Google first yield a token, which goes into
 * the session and then into a login request. The outcome isn't awaited here: the screen watches
 * the session and reacts once it holds a member. With `shouldSkipHome` the screen is a mere
 * stopover that removes itself.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { Image, ScrollView, Text, View } from 'react-native';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { testProps } from '@/Components/testProps';
import { useTexts } from '@/I18n/translator';
import { back, type Destination, navigate } from '@/Navigation/actions';
import type { FastActionType } from '@/Navigation/RouteParams';
import { useScreen, useSetOptions } from '@/Navigation/useNavigation';
import type { SocialMethod } from '@/Platform/socialSignIn';
import { useSelector, useStore } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { SessionActions } from '../SessionRedux';
import { hasMemberSession } from '../SessionUtils';
import { TncPrivacyText } from '../TncPrivacyText';
import { privacyPage, termsPage } from '../termsPages';
import { useWhenTrue } from '../useWhenTrue';
import { MethodButton } from './MethodButton';
import { useLoginTracking } from './useLoginTracking';
import { useSocialSignIn } from './useSocialSignIn';

/** Google's part of the phone has to be ready before it is asked. */
const GOOGLE_DELAY = 500;

/** The ways to sign in as a member. Who opens it can have one of them begin at once. */
export function Login() {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const { dispatch, getState } = useStore();
  const setOptions = useSetOptions();
  const { key, params = {} } = useScreen<'Login'>();
  // Without a `backScreenKey` from the opener, the next screens are handed the key of this one.
  const { fastInAction, shouldSkipHome = false, successAction, backScreenKey = key } = params;
  const { askWho } = useSocialSignIn();
  const { trackView, trackSuccess } = useLoginTracking(params.payload);

  /** For who opened it to have something begin: he has no use for the choice itself. */
  const hasLeft = useRef(false);
  // Called both when the screen is current again and after a social sign-in. The ref changes at
  // once, without waiting for a render, so the second call can't go back a second time.
  const leaveIfSkipped = () => {
    if (!shouldSkipHome || hasLeft.current) return;
    hasLeft.current = true;
    dispatch(back(key));
  };
  // Returning from the phone or email form makes this key the current one again. A skipped screen
  // then leaves too, so the user isn't stopped at it.
  const isSeen = useSelector(({ navigation }) => navigation.currentRouteKey === key);
  useWhenTrue(isSeen, leaveIfSkipped);

  // Read from the session, so a sign-in finished on a screen opened from here counts as well.
  const isMember = useSelector(({ session }) => hasMemberSession(session));
  useWhenTrue(isMember, () => {
    trackSuccess(getState().session);
    if (!params.loginCallback) return;
    // Goes back before the callback runs. In the reverse order, `back` could close a screen that
    // the callback has just opened.
    dispatch(back());
    params.loginCallback();
  });

  // Tracks the tap, then navigates. The rest parameter takes a route with its params, so the
  // result of `termsPage()` can be spread into it.
  const open = (action: string, ...destination: Destination) => {
    trackView(action);
    dispatch(navigate(...destination));
  };
  const handedOn = { backScreenKey, successAction };
  type Transition = { customTransition?: 'SKIP' };
  const signInByPhone = (transition?: Transition) =>
    open(EVT_ACTION.LOGIN_VIEW_TAP_MOBILE, 'LoginWithPhoneNumber', {
      isAuthenticateAction: true,
      title: t('phoneLogin'),
      ...transition,
      ...handedOn,
    });
  // `title` is more than a heading: the email form shows its two buttons only if the params
  // contain it.
  const signInByEmail = (transition?: Transition) =>
    open(EVT_ACTION.LOGIN_VIEW_TAP_EMAIL, 'LoginWithEmail', {
      isAuthenticateAction: true,
      title: t('emailLogin'),
      ...transition,
      ...handedOn,
    });
  const signInBy = async (method: SocialMethod) => {
    const { tap, keep } = socials[method];
    trackView(tap);
    // Without a token, nothing is stored or requested, and an ordinary screen stays open for
    // another try.
    const token = await askWho(method);
    if (token) {
      dispatch(keep(token));
      dispatch(SessionActions.loginRequest(method, token));
    }
    // Matters only with `shouldSkipHome`. Without a token the screen leaves for both methods. With
    // one, it leaves at once for Google, while for Facebook leaving is up to the watchers above.
    if (!token || method === 'google') leaveIfSkipped();
  };

  const skip = { customTransition: 'SKIP' } as const;
  // The type demands an entry for each `FastActionType`. `BIND_PHONE` is the one that doesn't sign
  // in: it passes `isAuthenticateAction: false` and tracks no tap. The others run the same
  // functions as the buttons, so they are tracked as taps.
  const fastIns: Readonly<Record<FastActionType, () => void>> = {
    BIND_PHONE: () =>
      dispatch(
        navigate('BindPhoneNumber', {
          isAuthenticateAction: false,
          title: t('bindPhone'),
          newStackHandling: true,
          ...skip,
          ...handedOn,
        }),
      ),
    PHONE_LOGIN: () => signInByPhone(skip),
    EMAIL_LOGIN: () => signInByEmail(skip),
    FACEBOOK_LOGIN: () => signInBy('facebook'),
    GOOGLE_LOGIN: () => signInBy('google'),
  };
  const fastIn = fastInAction && fastIns[fastInAction];
  // Effect events see the values of the latest render without being dependencies. A new `fastIns`
  // object on each render therefore doesn't restart the timer below.
  const begin = useEffectEvent(() => fastIn?.());
  const end = useEffectEvent(() => params.unmountCallback?.());
  useEffect(() => {
    const timer = setTimeout(begin, fastInAction === 'GOOGLE_LOGIN' ? GOOGLE_DELAY : 0);
    // Clearing the timer keeps a method from starting after the screen has gone, for example when
    // it closes within Google's 500 ms.
    return () => {
      clearTimeout(timer);
      end();
    };
  }, [fastInAction]);

  const close = useEffectEvent(() => {
    dispatch(back(key));
    trackView(EVT_ACTION.LOGIN_VIEW_TAP_CLOSE);
  });
  // A layout effect runs before the screen is painted, so the close button is there from the
  // start. `t` is a dependency so that the label follows a change of language. A skipped screen
  // leaves its header alone.
  useLayoutEffect(() => {
    if (shouldSkipHome) return;
    setOptions({
      headerLeft: () => (
        <HeaderLeftButton
          label={t('screenReader.close')}
          iconSource={Images.icoCloseBar}
          onPress={() => close()}
        />
      ),
    });
  }, [setOptions, shouldSkipHome, t]);

  // Blank only if a method really begins. With `shouldSkipHome` but no fast action, the choice
  // still appears, as the user would otherwise have nothing to press. This return has to stay
  // below the hooks, which must run in the same order on each render.
  if (fastIn && shouldSkipHome) return <View style={style.screen} />;
  return (
    <View style={style.screen}>
      <ScrollView>
        <Image source={Images.zabroLogo} style={style.logo} />
        <Text allowFontScaling={false} style={style.message}>
          {t('loginMessage')}
        </Text>
        <MethodButton
          label={t('phoneLogin')}
          icon={Images.icoMobile}
          onPress={() => signInByPhone()}
        />
        <MethodButton
          label="Facebook"
          icon={Images.icoFacebook}
          onPress={() => signInBy('facebook')}
        />
        <MethodButton label="Google" icon={Images.icoGoogle} onPress={() => signInBy('google')} />
        <View style={style.separator}>
          <View style={style.line} />
          <Text allowFontScaling={false} style={style.or}>
            {t('or')}
          </Text>
          <View style={style.line} />
        </View>
        <Text
          {...testProps('LoginScreen-emailLogin-touch')}
          allowFontScaling={false}
          role="link"
          style={style.email}
          onPress={() => signInByEmail()}
        >
          {t('emailLogin')}
        </Text>
      </ScrollView>
      <View style={style.terms}>
        <TncPrivacyText
          isAlignCenter
          handleTapTNC={() => open(EVT_ACTION.LOGIN_VIEW_TAP_TNC, ...termsPage())}
          handleTapPrivacyTerms={() => open(EVT_ACTION.LOGIN_VIEW_TAP_TERMS, ...privacyPage())}
        />
      </View>
      <ToastContainer />
    </View>
  );
}

/**
 * Pairs the tracked tap of each social method with the action that stores its token. `signInBy`
 * needs both for a method.
 */
const socials = {
  facebook: { tap: EVT_ACTION.LOGIN_VIEW_TAP_FACEBOOK, keep: SessionActions.setFacebookToken },
  google: { tap: EVT_ACTION.LOGIN_VIEW_TAP_GOOGLE, keep: SessionActions.setGoogleToken },
};

/** Lengths that grow with the screen. */
const scaled = (length: number) => (length * Metrics.screenHeight) / 667;

/**
 * Lengths passed through `scaled` are meant for a screen height of 667: 32 stays 32 there and
 * becomes about 39 at a height of 812. Plain numbers, such as the line width of 56, don't grow.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  logo: {
    width: scaled(157),
    height: scaled(95),
    marginTop: scaled(32),
    alignSelf: 'center',
  },
  message: {
    ...style.p1,
    marginTop: scaled(32),
    marginHorizontal: scaled(16),
    marginBottom: 24,
    lineHeight: scaled(24),
    textAlign: 'center',
  },
  separator: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: scaled(24),
  },
  line: { width: 56, height: 2, backgroundColor: colors.divider },
  or: { ...style.p2Dim, marginHorizontal: 12 },
  email: {
    ...style.p2,
    fontSize: scaled(14),
    lineHeight: scaled(24),
    color: colors.link,
    textAlign: 'center',
  },
  terms: { marginHorizontal: 32, marginVertical: 16 },
}));
