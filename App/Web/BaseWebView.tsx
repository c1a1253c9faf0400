import { type RefObject, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EVT_WEBVIEW_SOURCE } from '@/Analytics/trackingTables';
import { domainEscapeFromWebViewSelector } from '@/Backend/AppConfigSelectors';
import { buildConfig } from '@/Backend/buildConfig';
import { Spinner } from '@/Components/Loading/Spinner';
import { NoSuchArticle } from '@/Components/NoSuchArticle';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { useBackButton } from '@/Components/useBackButton';
import { WebPageError } from '@/Components/WebPageError';
import { useTranslate } from '@/I18n/translator';
import {
  handleDeeplinkProtocol,
  isAppProtocol,
  isHttpProtocol,
  isLinkAlreadyOpen,
  parseLink,
} from '@/Links';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { openURL } from '@/Platform/Linking/links';
import { os } from '@/Platform/os';
import { postMessageScript } from '@/Platform/WebPage/postMessageScript';
import { getPageUserAgent } from '@/Platform/WebPage/userAgent';
import {
  type PageHandle,
  type PageProps,
  type PageSource,
  type PageState,
  WebPage,
} from '@/Platform/WebPage/webPage';
import { useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { createHtmlPage } from './htmlPage';
import { getPageTrust, upgradeToHttps } from './pageTrust';
import { shouldOverrideBackBehaviour } from './shouldOverrideBackBehaviour';
import { useDeferUntilFocused, waitForTransition } from './useDeferUntilFocused';
import { useReloadOnReconnect } from './useReloadOnReconnect';
import { useWebViewPageTrust } from './useWebViewPageTrust';
import { useWebViewTrackers } from './useWebViewTrackers';

export type NavigationState = PageState & {
  /** Whether the back button goes back in the page. Undefined until the page or its screen has set it. */
  isEnableBack?: boolean;
  /** The URL that must be visible to the user. Empty for trusted pages and for pages created by the app. */
  untrustedUrl: string;
};

export type BaseWebViewProps = Pick<PageProps, 'style' | 'onMessage' | 'onFailure'> & {
  ref?: RefObject<PageHandle | null>;
  url?: string;
  /** An HTML fragment to show instead of a URL. */
  scriptTag?: string;
  baseUrl?: string;
  /** Whether the page is on a trusted domain. */
  isDomainHandled?: boolean;
  /** Whether the back button goes back in the page. By default, only on trusted domains. */
  enableBackButton?: boolean;
  /** Distance between the page and the bottom of the screen. */
  bottom?: number;
  onNavigationStateChange?: (state: NavigationState) => void;
};

/** Returns the height that the keyboard covers. Always 0 on iOS, which adjusts web pages automatically. */
const useCoveredHeight = os === 'android' ? useKeyboardHeight : () => 0;

/** Shows a web page. To load another page, change the `key`, as later changes of `url` are ignored. */
export function BaseWebView({
  ref,
  url = '',
  scriptTag,
  baseUrl = buildConfig.WEBVIEW_BASE_URL,
  isDomainHandled,
  enableBackButton,
  bottom = Metrics.bottomSafeAreaPadding,
  style: pageStyle,
  onNavigationStateChange,
  ...props
}: BaseWebViewProps) {
  const t = useTranslate();
  const ownRef = useRef<PageHandle>(null);
  const page = ref ?? ownRef;
  const { dispatch, getState } = useStore();
  const { theme, style } = useTheme(styles);
  const tracking = useWebViewTrackers();
  const marginBottom = Math.max(0, useCoveredHeight() - bottom);
  const canGoBack = useRef(false);
  const [source] = useState((): PageSource | null => {
    if (scriptTag) return createHtmlPage(scriptTag, baseUrl);
    const link = upgradeToHttps(parseLink(url), getState().app.appConfig);
    return isHttpProtocol(link) ? { uri: link.href } : null;
  });
  const visiblePage = useWebViewPageTrust(source && 'uri' in source ? source.uri : '');
  const { reloadKey, onLoad } = useReloadOnReconnect(source && 'html' in source ? source.html : '');
  const { key } = useScreen();
  const deferUntilFocused = useDeferUntilFocused();
  const [userAgent] = useState(() => getPageUserAgent(theme.name === 'dark'));

  useBackButton(() => {
    if (!shouldOverrideBackBehaviour(isDomainHandled, enableBackButton)) return false;
    tracking.trackBack(canGoBack.current, url, EVT_WEBVIEW_SOURCE.OS);
    if (!canGoBack.current) return false;
    page.current?.goBack();
  });

  /** Returns whether the WebView should load a URL. Also opens app links, but on untrusted pages only after a tap. */
  const shouldLoadInPage = (url: string, takeTap: () => boolean) => {
    const link = parseLink(url);
    const requestOpening = (open: () => void) => {
      if (visiblePage.isUntrusted() && !takeTap()) return;
      const state = getState();
      if (state.navigation.currentRouteKey === key || isLinkAlreadyOpen(state, link)) return open();
      deferUntilFocused(async () => {
        await waitForTransition();
        if (!visiblePage.isUntrusted()) open();
      });
    };
    if (isAppProtocol(link)) {
      requestOpening(() => dispatch(NavigationActions.navigateToDeeplinkScreen(url)));
      return false;
    }
    const otherApps = domainEscapeFromWebViewSelector(getState());
    if (isHttpProtocol(link) || !handleDeeplinkProtocol(link.protocol, otherApps)) return true;
    requestOpening(() => void openURL(link.href));
    return false;
  };

  /** Returns the header that signs the member in to the publisher's pages. */
  const getMemberHeaders = (url: string) => {
    const { session, app } = getState();
    const isPublisher = getPageTrust(parseLink(url), app.appConfig) === 'publisher';
    return isPublisher && session.accessToken ? { 'X-UT': session.accessToken } : undefined;
  };

  // `source` is missing if `url` is not a web URL.
  if (!source) {
    return (
      <View style={pageStyle}>
        <NoSuchArticle />
      </View>
    );
  }
  return (
    <WebPage
      {...props}
      key={reloadKey}
      ref={page}
      source={source}
      style={[pageStyle, { marginBottom }]}
      label={t('screenReader.embedded')}
      headersFor={getMemberHeaders}
      userAgent={userAgent}
      startScript={postMessageScript}
      onShouldStartLoadWithRequest={shouldLoadInPage}
      onNavigationStateChange={(state) => {
        canGoBack.current = state.canGoBack;
        const untrustedUrl = visiblePage.update(state);
        onNavigationStateChange?.({ ...state, isEnableBack: enableBackButton, untrustedUrl });
      }}
      onNextPageFailed={() => dispatch(ToastrActions.addToast(t('networkIssue'), 'ERROR'))}
      onLoad={onLoad}
      loadingView={
        'uri' in source ? (
          <View style={style.cover}>
            <Spinner />
          </View>
        ) : undefined
      }
      failureView={<WebPageError style={style.cover} onRetry={() => page.current?.retry()} />}
    />
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  cover: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    backgroundColor: colors.background,
  },
}));
