/*
 * Renders a web page under a native header and keeps the two in step. Navigation reports from the
 * page go through `updatePage` into the `page` state, and the title, the header buttons, the share
 * title and the iOS navigation bar are derived from it on each render. Two layout effects hand the
 * header parts to the navigator, and the header buttons reach the current state through effect
 * events. Back and forward commands reach the page through `pageRef`.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { EVT_WEBVIEW_SOURCE } from '@/Analytics/trackingTables';
import { BackIconButton } from '@/Components/Header/BackIconButton';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { ModalBox } from '@/Components/ModalBox';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTranslate } from '@/I18n/translator';
import { parseLink } from '@/Links';
import { useNavigation, useScreen, useSetScreenOptions } from '@/Navigation/useNavigation';
import { openURL } from '@/Platform/Linking/links';
import { os } from '@/Platform/os';
import type { PageHandle } from '@/Platform/WebPage/webPage';
import { useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { NavigationState } from './BaseWebView';
import { BridgeWebView } from './bridge/BridgeWebView';
import { isRemotePage } from './htmlPage';
import { getPageTrust, upgradeToHttps } from './pageTrust';
import { shouldOverrideBackBehaviour } from './shouldOverrideBackBehaviour';
import { useHideHeaderIfTrusted } from './useHideHeaderIfTrusted';
import { useShowPageShareOptions } from './useShowPageShareOptions';
import { useWebViewTrackers } from './useWebViewTrackers';
import { WebViewHeaderRightButton } from './WebViewHeaderRightButton';
import { WebViewNavigationBar } from './WebViewNavigationBar';
import { WebViewShareDialog } from './WebViewShareDialog';
import { WebViewTitle } from './WebViewTitle';

/** Maximum number of characters, as rendering a huge title would block the app. */
const MAX_TITLE_LENGTH = 500;

/**
 * Also the reset value in `updatePage`, so a page that isn't remote leaves no URL, title or
 * history flags behind. `loading` and `isEnableBack` are left out and stay undefined until a
 * report sets them.
 */
const initialPage = {
  url: '',
  title: '',
  untrustedUrl: '',
  canGoBack: false,
  canGoForward: false,
};

/** Shows a web page or an HTML fragment. The header shows the page's title, and the URL if the page is untrusted. */
export function WebViewScreen() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { back } = useNavigation();
  const { key, params = {}, setParams } = useScreen<'WebView'>();
  const setOptions = useSetScreenOptions();
  const tracking = useWebViewTrackers();
  const showActionSheet = useShowPageShareOptions();
  const config = useSelector(({ app }) => app.appConfig);
  const pageRef = useRef<PageHandle>(null);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const [page, setPage] = useState<Partial<NavigationState> & typeof initialPage>(initialPage);

  // `firstUrl` comes from the screen params and feeds the web view, while `page.url` follows the
  // navigation inside it.
  const { url: firstUrl = '', scriptTag, baseUrl, headerTitle } = params;
  // Judges the URL from the params, after the upgrade to HTTPS, and not the page shown now. Later
  // navigation is covered by `untrustedUrl`: if a handled first page leads to a page that is
  // reported with an `untrustedUrl`, `isUntrusted` becomes true although this value stays true.
  const isDomainHandled =
    getPageTrust(upgradeToHttps(parseLink(firstUrl), config), config) !== 'untrusted';
  const { url, canGoBack, canGoForward, untrustedUrl } = page;
  const header = useHideHeaderIfTrusted(params.hideHeader === true, untrustedUrl);
  // `||` lets an empty string fall through to the next title, which `??` would not do.
  const fixedTitle = headerTitle || params.title;
  const title = fixedTitle || page.title;
  // While a page is loading, `page.title` is still the title of the previous page.
  const sharedTitle = fixedTitle || (page.loading ? '' : page.title);
  const isUntrusted = !isDomainHandled || untrustedUrl !== '';
  // An untrusted page gets no back button, so `hasCloseButton` is then true and the header keeps a
  // way out. If this is true and `canGoBack` is false, the back button stands alone and closes the
  // screen. Once `canGoBack` is true, both buttons show.
  const hasBackButton = !isUntrusted && shouldOverrideBackBehaviour(true, page.isEnableBack);
  // Show a close button if the back button is missing, or if it goes back in the page instead of closing the screen.
  const hasCloseButton = !hasBackButton || canGoBack;

  // `headerTitle` is kept while the stored `url` is empty, as at the first report. It is dropped
  // when a report brings a URL other than the stored one.
  const updatePage = (state: NavigationState) => {
    // Clear the URL and the title if the app has created the page.
    if (!isRemotePage(parseLink(state.url))) return setPage(initialPage);
    // Remove a title that the previous page has set.
    if (headerTitle && url && state.url !== url) setParams({ headerTitle: undefined });
    // The old title stays in the header until loading has ended. A title of 600 characters is then
    // stored as its first 500.
    const nextTitle = state.loading ? page.title : state.title;
    setPage({ ...state, title: nextTitle.slice(0, MAX_TITLE_LENGTH) });
  };

  const trackBack = () => tracking.trackBack(canGoBack, url, EVT_WEBVIEW_SOURCE.APP);
  const goBackInPage = () => {
    trackBack();
    pageRef.current?.goBack();
  };
  // Effect events read the values of the latest render. The header callbacks can therefore use
  // `url` and `canGoBack` without listing them as dependencies of the layout effects.
  const close = useEffectEvent(() => {
    trackBack();
    back(key);
  });
  const handleBackPress = useEffectEvent(() => (canGoBack ? goBackInPage() : close()));
  // Android opens the menu even while `url` is empty, because the dialog handles that case itself.
  // Elsewhere a press does nothing until there is a URL.
  const handleMorePress = useEffectEvent(() => {
    if (os === 'android') setIsMenuOpen(true);
    else if (url) showActionSheet(url, sharedTitle);
  });

  // A layout effect runs before the screen is painted, which avoids showing the old header with
  // the new state.
  useLayoutEffect(() => {
    setOptions({
      // `buttons` counts both sides of the header. Back, close and the button on the right make 3.
      // Otherwise there is exactly one on the left, which makes 2.
      headerTitle: () =>
        title || untrustedUrl ? (
          <WebViewTitle
            title={title}
            url={untrustedUrl}
            buttons={hasBackButton && hasCloseButton ? 3 : 2}
          />
        ) : null,
    });
  }, [setOptions, title, untrustedUrl, hasBackButton, hasCloseButton]);

  // Separate from the title effect, so a new title doesn't replace the buttons. The arrow
  // functions are needed because effect events must not be passed to other components directly.
  useLayoutEffect(() => {
    setOptions({
      headerLeft: () => (
        <>
          {hasBackButton && <BackIconButton handlePress={() => handleBackPress()} />}
          {hasCloseButton && (
            <HeaderLeftButton
              label={t('screenReader.close')}
              iconSource={Images.icoCloseBar}
              onPress={() => close()}
            />
          )}
        </>
      ),
      headerRight: () => (
        <WebViewHeaderRightButton
          iconSource={Images.webViewNavigationBar.icoMoreButton}
          onPress={() => handleMorePress()}
        />
      ),
    });
  }, [setOptions, hasBackButton, hasCloseButton, t]);

  const handleOpen = useEffectEvent(() => tracking.trackOpen(firstUrl));
  // Reads `url` when the screen unmounts, so the callback gets the last reported page and not
  // `firstUrl`. It is empty if no remote page was reported.
  const handleClose = useEffectEvent(() => params.unmountCallback?.(url));
  useEffect(() => {
    handleOpen();
    return () => handleClose();
  }, []);

  const closeMenu = () => setIsMenuOpen(false);
  // Where the bar is missing, the screen itself must add the bottom safe area padding, see
  // `withoutNavigationBar`.
  const hasNavigationBar = os === 'ios' && isUntrusted;
  return (
    <View
      style={[
        style.screen,
        header.isHidden && style.withoutHeader,
        !hasNavigationBar && style.withoutNavigationBar,
      ]}
    >
      <BridgeWebView
        ref={pageRef}
        url={firstUrl}
        scriptTag={scriptTag}
        baseUrl={baseUrl}
        isDomainHandled={isDomainHandled}
        showUntrustedUrl={false}
        onNavigationStateChange={updatePage}
        onFailure={header.onFailure}
        style={style.page}
      />
      {/* This view has no height, so that the toasts cover the bottom of the page. */}
      <View>
        <ToastContainer hidesOfflineToast />
      </View>
      {hasNavigationBar && (
        <WebViewNavigationBar
          canGoBack={canGoBack}
          canGoForward={canGoForward}
          onBackButtonPressed={goBackInPage}
          onForwardButtonPressed={() => pageRef.current?.goForward()}
          onSafariButtonPressed={() => url && void openURL(url)}
        />
      )}
      <ModalBox
        isOpen={isMenuOpen}
        onBack={closeMenu}
        onPressOutside={closeMenu}
        backdropOpacity={0.4}
        isInsideScreen
      >
        <WebViewShareDialog url={url} webviewTitle={sharedTitle} onCloseShareDialog={closeMenu} />
      </ModalBox>
    </View>
  );
}

/**
 * Without the header nothing else keeps the page clear of the status bar, so `withoutHeader` adds
 * that space.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.foreground },
  withoutHeader: { paddingTop: Metrics.statusBarHeight + Metrics.topSafeAreaPadding },
  withoutNavigationBar: { paddingBottom: Metrics.bottomSafeAreaPadding },
  page: { flex: 1 },
}));
