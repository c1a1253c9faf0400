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
import { useScreen, useSetScreenOptions } from '@/Navigation/useNavigation';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { logError } from '@/Platform/log';
import { os } from '@/Platform/os';
import { clearCookies, getCookies } from '@/Platform/WebPage/cookies';
import { postMessageScript } from '@/Platform/WebPage/postMessageScript';
import { getPageUserAgent } from '@/Platform/WebPage/userAgent';
import { type PageHandle, type PageMessage, WebPage } from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { AuthActions, type SsoTokens } from './AuthRedux';
import { hasToken } from './AuthSelectors';
import { isFromSignInPage, isSocialLoginPage, parseSSOEvent } from './SSOEvents';

const { VX_SSO_API_BASE_URL, VX_SSO_API_CALLBACK_URL, URL_SCHEME_PROTOCOL_STARTS_WITH } =
  buildConfig;

const nowhere = { url: '', canGoBack: false };

/** The sign-in page stores the session in cookies. If they stay, the next user is signed in to the same account. */
const clearPageSession = () =>
  clearCookies().catch((error) => logError('clearing the cookies of the sign-in page', error));

/** The publisher's sign-in page, in the sign-in sheet. The saga of `authLogIn` closes the sheet after the sign-in. */
export function SSOLogin() {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  const { theme, style } = useTheme(styles);
  const { key, params = {} } = useScreen<'SSOLogin'>();
  const setOptions = useSetScreenOptions();
  const marginBottom = Math.max(useKeyboardHeight(), Metrics.bottomSafeAreaPadding);
  const page = useRef<PageHandle>(null);
  const [shown, setShown] = useState(nowhere);
  /** True after the first sign-in event. Some pages send the event twice, so the app ignores later events. */
  const hasSignInEventRef = useRef(false);
  const [isPageOpen, setIsPageOpen] = useState(false);
  const canGoBackInPage = isPageOpen && shown.canGoBack && !isSocialLoginPage(shown.url);

  const signIn = async (received: SsoTokens) => {
    if (hasSignInEventRef.current) return;
    hasSignInEventRef.current = true;
    setIsPageOpen(false);
    const tokens = hasToken(received)
      ? received
      : await getCookies(VX_SSO_API_CALLBACK_URL).catch((error): SsoTokens => {
          logError('reading the cookies of the sign-in page', error);
          return {};
        });
    dispatch(AuthActions.authLogIn(tokens));
  };

  const handleMessage = async (message: PageMessage) => {
    const event = parseSSOEvent(message);
    // The state `shown` may be outdated, so get the current URL from the WebView.
    const shownUrl = await page.current?.shownUrl();
    // `page.current` is null if an earlier message has signed the user in, because the WebView is then unmounted.
    if (!event || !page.current || !isFromSignInPage(message, shownUrl ?? '')) return;
    const { outcome, authorization, refreshToken } = event;
    if (outcome === 'signIn') return void signIn({ authorization, refreshToken });
    if (outcome === 'goHome') {
      const home = `${URL_SCHEME_PROTOCOL_STARTS_WITH}://tab?name=主页`;
      return void dispatch(NavigationActions.navigateToDeeplinkScreen(home));
    }
    const text = outcome === 'showMailSent' ? t('ssoEmailSendSuccess') : event.message;
    if (text) dispatch(ToastrActions.addToast(text, 'ERROR'));
  };

  const close = useEffectEvent(() => dispatch(back(key)));
  const goBack = useEffectEvent(() => (canGoBackInPage ? page.current?.goBack() : close()));
  useBackButton(() => goBack());
  useLayoutEffect(() => {
    setOptions({
      headerLeft: () => (
        <>
          {canGoBackInPage && (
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
  }, [setOptions, canGoBackInPage, t]);

  const onUnmount = useEffectEvent(() => params.unmountCallback?.());
  useEffect(() => {
    // Also clear the cookies before the page opens: the OS may have killed the app while the page was open.
    clearPageSession().then(() => setIsPageOpen(true));
    return () => {
      void clearPageSession();
      onUnmount();
    };
  }, []);

  const { current } = getState().language;
  return (
    <View style={[style.screen, params.hideHeader && style.withoutHeader]}>
      {isPageOpen && (
        <WebPage
          // The user agent contains the color scheme and can't be changed, so create a new WebView for each theme.
          key={theme.name}
          ref={page}
          label={t('ssologinTitle')}
          source={{
            uri: `${VX_SSO_API_BASE_URL}?callbackUrl=${VX_SSO_API_CALLBACK_URL}&_language=${current}`,
          }}
          userAgent={getPageUserAgent(theme.name === 'dark')}
          startScript={postMessageScript}
          style={[style.page, os === 'android' && { marginBottom }]}
          onMessage={handleMessage}
          onNavigationStateChange={setShown}
          onNextPageFailed={() => dispatch(ToastrActions.addToast(t('networkIssue'), 'ERROR'))}
          failureView={<WebPageError style={style.screen} onRetry={() => page.current?.retry()} />}
        />
      )}
      <View style={[style.aboveKeyboard, { marginBottom }]}>
        <ToastContainer />
      </View>
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  withoutHeader: { paddingTop: Metrics.statusBarHeight + Metrics.topSafeAreaPadding },
  /** On iOS, the WebView makes space for the keyboard. On Android, the app increases `marginBottom`. */
  page: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
  aboveKeyboard: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
}));
