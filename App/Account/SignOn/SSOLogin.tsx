/*
 * Shows the sign-in web page and turns the messages it posts into store actions. Each message is
 * parsed, checked against the address shown at that moment and routed: a sign-in goes on to
 * `authLogIn`, the other outcomes become a deep link or a toast. The first sign-in answer unmounts
 * the page, while the screen itself stays until it is closed from elsewhere or by the user.
 * Mounting dispatches `pageLearns`, and unmounting clears the cookies and then dispatches
 * `pageForgets`.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { buildConfig } from '@/Backend/buildConfig';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { useBackButton } from '@/Components/useBackButton';
import { WebPageError } from '@/Components/WebPageError';
import { useTranslate } from '@/I18n/translator';
import { back } from '@/Navigation/actions';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen, useSetOptions } from '@/Navigation/useNavigation';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { logError } from '@/Platform/log';
import { os } from '@/Platform/os';
import { clearCookies, getCookies } from '@/Platform/WebPage/cookies';
import { postMessageScript } from '@/Platform/WebPage/postMessageScript';
import { pageUserAgent } from '@/Platform/WebPage/userAgent';
import { type PageHandle, type PageMessage, WebPage } from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { LeavingActions } from '../LeavingRedux';
import { AuthActions, type SignInAnswer } from './AuthRedux';
import { hasToken } from './AuthSelectors';
import { isFromSignIn, isProviderPage, parseSSOEvent } from './SSOEvents';

const { VX_SSO_API_BASE_URL, VX_SSO_API_CALLBACK_URL, URL_SCHEME_PROTOCOL_STARTS_WITH } =
  buildConfig;

/**
 * Stands in until the page reports its first navigation; with `canGoBack` false, going back closes
 * the screen.
 */
const nowhere = { url: '', canGoBack: false };

/** The publisher's sign-in page. The worker of `authLogIn` closes the sheet once it has signed in. */
export function SSOLogin() {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  const { theme, style } = useTheme(styles);
  const { key, params = {} } = useScreen<'SSOLogin'>();
  const setOptions = useSetOptions();
  // Takes the larger value, not the sum: a keyboard of 300 over a safe area of 34 gives 300, and a
  // height of 0 gives 34.
  const marginBottom = Math.max(useKeyboardHeight(), Metrics.bottomSafeAreaPadding);
  const page = useRef<PageHandle>(null);
  const [shown, setShown] = useState(nowhere);
  /** The page has had its say. It counts once, though pages that speak to several apps say it twice at once. */
  const hasAnswered = useRef(false);
  // Mirrors `hasAnswered` for rendering. The ref changes at once and stops a second message before
  // the next render, but only state can take the page off the screen.
  const [isAnswered, setIsAnswered] = useState(false);
  const walksBack = shown.canGoBack && !isProviderPage(shown.url) && !isAnswered;

  const signIn = async (told: SignInAnswer) => {
    if (hasAnswered.current) return;
    // Set before the `await` below, so a second call that comes while the cookies are being read
    // returns at the check above.
    hasAnswered.current = true;
    setIsAnswered(true);
    // Tokens from the message win, and the cookies of the callback address are read only if it has
    // no `authorization`. If that read fails, `authLogIn` still gets an empty answer, and its
    // worker shows an error toast instead of signing in.
    const answer = hasToken(told)
      ? told
      : await getCookies(VX_SSO_API_CALLBACK_URL).catch((error): SignInAnswer => {
          logError('the cookies of the sign-in', error);
          return {};
        });
    dispatch(AuthActions.authLogIn(answer));
  };

  const hear = async (message: PageMessage) => {
    const event = parseSSOEvent(message);
    // `shown` may still be the page before. One that has had its say is gone.
    const shownUrl = await page.current?.shownUrl();
    // Checked after the wait, because the page can be unmounted while its address is being read.
    if (!event || !page.current || !isFromSignIn(message, shownUrl ?? '')) return;
    const { outcome, authorization, refreshToken } = event;
    if (outcome === 'signIn') return void signIn({ authorization, refreshToken });
    if (outcome === 'goHome') {
      const home = `${URL_SCHEME_PROTOCOL_STARTS_WITH}://tab?name=主页`;
      return void dispatch(NavigationActions.navigateToDeeplinkScreen(home));
    }
    // Only the sent mail has a text of the app's own; the other outcomes show the page's message,
    // and an empty one shows no toast.
    const text = outcome === 'tellMailSent' ? t('ssoEmailSendSuccess') : event.message;
    if (text) dispatch(ToastrActions.addToast(text, 'ERROR'));
  };

  const close = useEffectEvent(() => dispatch(back(key)));
  // Serves both the back button of the device and the one in the header, so they make the same
  // choice between page history and closing.
  const goBack = useEffectEvent(() => (walksBack ? page.current?.goBack() : close()));
  useBackButton(() => goBack());
  // Runs again when `walksBack` changes, so the back arrow is there only while the page has
  // history to walk through. The close button stays in both cases.
  useLayoutEffect(() => {
    setOptions({
      headerLeft: () => (
        <>
          {walksBack && (
            <HeaderLeftButton
              label={t('screenReader.back')}
              iconSource={Images.icoBack}
              onPress={() => goBack()}
            />
          )}
          <HeaderLeftButton
            label={t('screenReader.close')}
            iconSource={Images.icoCloseBar}
            onPress={() => close()}
          />
        </>
      ),
    });
  }, [setOptions, walksBack, t]);

  // `pageForgets` follows only when the cookies have really been cleared; a failure is logged and
  // leaves it out. `unmountCallback` doesn't wait for either result.
  const leave = useEffectEvent(() => {
    // Else the page would know the next reader as this one.
    clearCookies().then(
      () => dispatch(LeavingActions.pageForgets()),
      (error) => logError('clearing the cookies of the sign-in', error),
    );
    params.unmountCallback?.();
  });
  // The cleanup calls an effect event, so it uses the latest `params` although they aren't a
  // dependency.
  useEffect(() => {
    dispatch(LeavingActions.pageLearns());
    return () => leave();
  }, [dispatch]);

  // `getState` reads the language without subscribing to it, so the address takes whatever is
  // current when the screen renders.
  const { current } = getState().language;
  return (
    <View style={[style.screen, params.hideHeader && style.withoutHeader]}>
      {!isAnswered && (
        <WebPage
          // A page keeps the user agent, which tells it the appearance, for as long as it lives.
          key={theme.name}
          ref={page}
          label={t('ssologinTitle')}
          source={{
            uri: `${VX_SSO_API_BASE_URL}?callbackUrl=${VX_SSO_API_CALLBACK_URL}&_language=${current}`,
          }}
          userAgent={pageUserAgent(theme.name === 'dark')}
          startScript={postMessageScript}
          style={[style.page, os === 'android' && { marginBottom }]}
          onMessage={hear}
          onNavigationStateChange={setShown}
          onStay={() => dispatch(ToastrActions.addToast(t('networkIssue'), 'ERROR'))}
          failureView={<WebPageError style={style.screen} onRetry={() => page.current?.reload()} />}
        />
      )}
      <View style={[style.aboveKeyboard, { marginBottom }]}>
        <ToastContainer />
      </View>
    </View>
  );
}

/**
 * `aboveKeyboard` lies over the whole page to hold the toasts, and `box-none` lets touches beside
 * them reach the page. `withoutHeader` adds the top space that a header would otherwise fill.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  withoutHeader: { paddingTop: Metrics.statusBarHeight + Metrics.topSafeAreaPadding },
  /** An iPhone's page makes room for the keyboard by itself. */
  page: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
  aboveKeyboard: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
}));
