import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { EVT_WEBVIEW_SOURCE } from '@/Analytics/trackingTables';
import { BackIconButton } from '@/Components/Header/BackIconButton';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { ModalBox } from '@/Components/ModalBox';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTranslate } from '@/I18n/translator';
import { parseLink } from '@/Links';
import { useNavigation, useScreen, useSetOptions } from '@/Navigation/useNavigation';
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
import { isFromWeb } from './madePage';
import { ownerOf, secured } from './pageOwner';
import { shouldOverrideBackBehaviour } from './shouldOverrideBackBehaviour';
import { useHiddenHeader } from './useHiddenHeader';
import { useWebViewActionSheet } from './useWebViewActionSheet';
import { useWebViewReports } from './useWebViewReports';
import { WebViewHeaderRightButton } from './WebViewHeaderRightButton';
import { WebViewNavigationBar } from './WebViewNavigationBar';
import { WebViewShareDialog } from './WebViewShareDialog';
import { WebViewTitle } from './WebViewTitle';

/** In letters. One without end would keep the app busy, and the reader sees one line of it. */
const LONGEST_TITLE = 500;

const nothingYet = {
  url: '',
  title: '',
  foreignAddress: '',
  canGoBack: false,
  canGoForward: false,
};

/** A web page, or a piece of one that an article carries, under a header that follows it. */
export function WebViewScreen() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { back } = useNavigation();
  const { key, params = {}, setParams } = useScreen<'WebView'>();
  const setOptions = useSetOptions();
  const reports = useWebViewReports();
  const showActionSheet = useWebViewActionSheet();
  const config = useSelector(({ app }) => app.appConfig);
  const page = useRef<PageHandle>(null);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const [shown, setShown] = useState<Partial<NavigationState> & typeof nothingYet>(nothingYet);

  const { url: firstUrl = '', scriptTag, baseUrl, headerTitle } = params;
  const isDomainHandled = ownerOf(secured(parseLink(firstUrl), config), config) !== 'stranger';
  const { url, canGoBack, canGoForward, foreignAddress } = shown;
  const header = useHiddenHeader(params.hideHeader === true, foreignAddress);
  const givenTitle = headerTitle || params.title;
  const title = givenTitle || shown.title;
  // While a page is on its way, the header still has the title of the one before.
  const sharedTitle = givenTitle || (shown.loading ? '' : shown.title);
  const isStranger = !isDomainHandled || foreignAddress !== '';
  const hasArrow = !isStranger && shouldOverrideBackBehaviour(true, shown.isEnableBack);
  // Whatever a page does with its history, one button leads out of it.
  const hasCross = !hasArrow || canGoBack;

  const follow = (state: NavigationState) => {
    // The header tells of pages that have an address.
    if (!isFromWeb(parseLink(state.url))) return setShown(nothingYet);
    // What a page called itself does not hold for the next.
    if (headerTitle && url && state.url !== url) setParams({ headerTitle: undefined });
    const called = state.loading ? shown.title : state.title;
    setShown({ ...state, title: called.slice(0, LONGEST_TITLE) });
  };

  const reportBack = () => reports.back(canGoBack, url, EVT_WEBVIEW_SOURCE.APP);
  const goBackInPage = () => {
    reportBack();
    page.current?.goBack();
  };
  const close = useEffectEvent(() => {
    reportBack();
    back(key);
  });
  const pressArrow = useEffectEvent(() => (canGoBack ? goBackInPage() : close()));
  const pressMore = useEffectEvent(() => {
    if (os === 'android') setIsMenuOpen(true);
    else if (url) showActionSheet(url, sharedTitle);
  });

  useLayoutEffect(() => {
    setOptions({
      headerTitle: () =>
        title || foreignAddress ? (
          <WebViewTitle title={title} url={foreignAddress} buttons={hasArrow && hasCross ? 3 : 2} />
        ) : null,
    });
  }, [setOptions, title, foreignAddress, hasArrow, hasCross]);

  useLayoutEffect(() => {
    setOptions({
      headerLeft: () => (
        <>
          {hasArrow && <BackIconButton handlePress={() => pressArrow()} />}
          {hasCross && (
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
          onPress={() => pressMore()}
        />
      ),
    });
  }, [setOptions, hasArrow, hasCross, t]);

  const open = useEffectEvent(() => reports.start(firstUrl));
  const leave = useEffectEvent(() => params.unmountCallback?.(url));
  useEffect(() => {
    open();
    return () => leave();
  }, []);

  const closeMenu = () => setIsMenuOpen(false);
  const hasBar = os === 'ios' && isStranger;
  return (
    <View
      style={[style.screen, header.isHidden && style.withoutHeader, !hasBar && style.withoutBar]}
    >
      <BridgeWebView
        ref={page}
        url={firstUrl}
        scriptTag={scriptTag}
        baseUrl={baseUrl}
        isDomainHandled={isDomainHandled}
        showAddress={false}
        onNavigationStateChange={follow}
        onFailure={header.onFailure}
        style={style.page}
      />
      {/* Without a height of its own: the toasts stand over the lower edge of the page. */}
      <View>
        <ToastContainer hidesOfflineToast />
      </View>
      {hasBar && (
        <WebViewNavigationBar
          canGoBack={canGoBack}
          canGoForward={canGoForward}
          onBackButtonPressed={goBackInPage}
          onForwardButtonPressed={() => page.current?.goForward()}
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

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.foreground },
  withoutHeader: { paddingTop: Metrics.statusBarHeight + Metrics.topSafeAreaPadding },
  withoutBar: { paddingBottom: Metrics.bottomSafeAreaPadding },
  page: { flex: 1 },
}));
