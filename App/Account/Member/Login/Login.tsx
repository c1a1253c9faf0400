/*
 * Shows the login methods and passes the chosen one to `signInWith`. With `shouldSkipHome`, the
 * screen is only a stop on the way to a method: it closes itself when the login fails, when it
 * becomes the current route again, or when `useStartLogin` calls `closeIfSkipped`. Without that
 * param, it stays open until something else closes it, and gets its own close button. A successful
 * login is noticed through the store and tracked, whichever method led to it.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { Image, ScrollView, Text, View } from 'react-native';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { testProps } from '@/Components/testProps';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { useTranslate } from '@/I18n/translator';
import { back } from '@/Navigation/actions';
import { useScreen, useSetScreenOptions } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { TncPrivacyText } from '../../TncPrivacyText';
import { hasMemberSession } from '../SessionUtils';
import { MethodButton } from './MethodButton';
import { useLoginScreenTracking } from './useLoginScreenTracking';
import { useStartLogin } from './useStartLogin';

const documentTaps = {
  terms: EVT_ACTION.LOGIN_VIEW_TAP_TNC,
  privacy: EVT_ACTION.LOGIN_VIEW_TAP_TERMS,
};

/** Lists the login methods for members. The param `fastInAction` starts one of them automatically. */
export function Login() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { dispatch, getState } = useStore();
  const setOptions = useSetScreenOptions();
  const { key, params = {} } = useScreen<'Login'>();
  const { shouldSkipHome = false, unmountCallback } = params;
  const { trackView, trackSuccess } = useLoginScreenTracking(params.payload);

  /** True after the app has closed this screen automatically. Prevents a second `back` action. */
  const isClosed = useRef(false);
  // Several events can call this for the same attempt, such as a failed login and the return to
  // this route. The ref is set before the dispatch, so a call made while `back` is being handled
  // already stops at the check. A state value would only change with the next render.
  const closeIfSkipped = () => {
    if (!shouldSkipHome || isClosed.current) return;
    isClosed.current = true;
    dispatch(back(key));
  };
  const { signInWith, isAutoStarted } = useStartLogin(trackView, closeIfSkipped);
  // Covers the user who comes back from a screen that was opened on top of this one, for example
  // by leaving the phone login without signing in.
  useOnChangeToTrue(
    useSelector(({ navigation }) => navigation.currentRouteKey === key),
    closeIfSkipped,
  );
  // A failed login may leave this route current all along, so the route change above would not
  // notice it.
  useOnChangeToTrue(
    useSelector(({ session }) => session.loginFail),
    closeIfSkipped,
  );
  // The session is read from the store when the change is handled, so tracking gets the session
  // that contains the new member.
  useOnChangeToTrue(
    useSelector(({ session }) => hasMemberSession(session)),
    () => trackSuccess(getState().session),
  );
  // The effect below has no dependencies, so its cleanup runs when the screen unmounts. The effect
  // event makes it call the `unmountCallback` of the latest render rather than that of the first.
  const onUnmount = useEffectEvent(() => unmountCallback?.());
  useEffect(() => () => onUnmount(), []);

  // Needs no `isClosed` check: the button that calls it is set only without `shouldSkipHome`, and
  // in that case `closeIfSkipped` does nothing.
  const close = useEffectEvent(() => {
    dispatch(back(key));
    trackView(EVT_ACTION.LOGIN_VIEW_TAP_CLOSE);
  });
  // A layout effect sets the button before the screen is painted, so another header button does
  // not flash up first. Since `close` is an effect event, it is not a dependency, and the options
  // are set again only when the listed values change.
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

  // An empty screen in the background color avoids showing the list of methods for a moment. This
  // return has to stay below the hooks, which must run on each render.
  if (isAutoStarted && shouldSkipHome) return <View style={style.screen} />;
  return (
    <View style={style.screen}>
      <ScrollView contentContainerStyle={style.content}>
        <Image source={Images.zabroLogo} style={style.logo} />
        <Text allowFontScaling={false} style={style.message}>
          {t('loginMessage')}
        </Text>
        <MethodButton
          label={t('phoneLogin')}
          icon={Images.icoMobile}
          onPress={() => signInWith('phone')}
        />
        <MethodButton
          label="Facebook"
          icon={Images.icoFacebook}
          onPress={() => signInWith('facebook')}
        />
        <MethodButton label="Google" icon={Images.icoGoogle} onPress={() => signInWith('google')} />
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
          onPress={() => signInWith('email')}
        >
          {t('emailLogin')}
        </Text>
        <View style={style.terms}>
          <TncPrivacyText isAlignCenter onOpen={(document) => trackView(documentTaps[document])} />
        </View>
      </ScrollView>
      <ToastContainer />
    </View>
  );
}

/** Scales a length that was designed for a screen height of 667 points. */
const scaleToScreenHeight = (length: number) => (length * Metrics.screenHeight) / 667;

/**
 * At a screen height of 667 the logo measures 157 by 95. At 800.4, which is 1.2 times as high, it
 * measures 188.4 by 114. Lengths without the helper, such as the separator lines, stay the same on
 * each screen.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  content: { flexGrow: 1 },
  logo: {
    width: scaleToScreenHeight(157),
    height: scaleToScreenHeight(95),
    marginTop: scaleToScreenHeight(32),
    alignSelf: 'center',
  },
  message: {
    ...style.p1,
    marginTop: scaleToScreenHeight(32),
    marginHorizontal: scaleToScreenHeight(16),
    marginBottom: 24,
    lineHeight: scaleToScreenHeight(24),
    textAlign: 'center',
  },
  separator: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: scaleToScreenHeight(24),
  },
  line: { width: 56, height: 2, backgroundColor: colors.divider },
  or: { ...style.p2Dim, marginHorizontal: 12 },
  email: {
    ...style.p2,
    fontSize: scaleToScreenHeight(14),
    lineHeight: scaleToScreenHeight(24),
    color: colors.link,
    textAlign: 'center',
  },
  // `marginTop: 'auto'` moves the terms to the bottom of the screen if there is space.
  terms: { marginTop: 'auto', marginHorizontal: 32, paddingVertical: 16 },
}));
