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
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { openURL } from '@/Platform/Linking/links';
import { os } from '@/Platform/os';
import { postMessageScript } from '@/Platform/WebPage/postMessageScript';
import { pageUserAgent } from '@/Platform/WebPage/userAgent';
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
import { useErrands } from './bridge/useErrands';
import { madePage } from './madePage';
import { ownerOf, secured } from './pageOwner';
import { shouldOverrideBackBehaviour } from './shouldOverrideBackBehaviour';
import { usePageInSight } from './usePageInSight';
import { usePageLoads } from './usePageLoads';
import { useWebViewReports } from './useWebViewReports';

export type NavigationState = PageState & {
  /** Set when the page or its host has decided whether "back" goes back in the page. */
  isEnableBack?: boolean;
  /** The reader has to see it; empty for pages that the app knows, and for those made here. */
  foreignAddress: string;
};

export type BaseWebViewProps = Pick<PageProps, 'style' | 'onMessage' | 'onFailure'> & {
  /** Steers the page. */
  ref?: RefObject<PageHandle | null>;
  url?: string;
  /** A piece of HTML, shown in place of an address. */
  scriptTag?: string;
  baseUrl?: string;
  /** The app answers for "back" in the pages of this domain. */
  isDomainHandled?: boolean;
  enableBackButton?: boolean;
  /** How far above the lower end of the screen the page ends. */
  bottom?: number;
  onNavigationStateChange?: (state: NavigationState) => void;
};

/** An iPhone's pages make room for it themselves. */
const useKeyboard = os === 'android' ? useKeyboardHeight : () => 0;

/** A page that knows the app, and the member when it is the publisher's. What it shows first is fixed. */
export function BaseWebView({
  ref,
  url = '',
  scriptTag,
  baseUrl = buildConfig.WEBVIEW_BASE_URL,
  isDomainHandled,
  enableBackButton,
  bottom = Metrics.bottomSafeAreaPadding,
  style: own,
  onNavigationStateChange,
  ...props
}: BaseWebViewProps) {
  const t = useTranslate();
  const ownRef = useRef<PageHandle>(null);
  const page = ref ?? ownRef;
  const { dispatch, getState } = useStore();
  const { theme, style } = useTheme(styles);
  const reports = useWebViewReports();
  const marginBottom = Math.max(0, useKeyboard() - bottom);
  const canGoBack = useRef(false);
  const [source] = useState((): PageSource | null => {
    if (scriptTag) return madePage(scriptTag, baseUrl);
    const link = secured(parseLink(url), getState().app.appConfig);
    return isHttpProtocol(link) ? { uri: link.href } : null;
  });
  const inSight = usePageInSight(source && 'uri' in source ? source.uri : '');
  const { loads, onLoad } = usePageLoads(source && 'html' in source ? source.html : '');
  const follow = useErrands();
  const [userAgent] = useState(() => pageUserAgent(theme.name === 'dark'));

  useBackButton(() => {
    if (!shouldOverrideBackBehaviour(isDomainHandled, enableBackButton)) return false;
    reports.back(canGoBack.current, url, EVT_WEBVIEW_SOURCE.OS);
    if (!canGoBack.current) return false;
    page.current?.goBack();
  });

  /** Some links are for this or other apps. A stranger's page opens those only when the reader taps them. */
  const isForPage = (address: string, takeTap: () => boolean) => {
    const link = parseLink(address);
    const open = (lead: () => void) => {
      if (inSight.isForeign() && !takeTap()) return;
      void follow({
        name: address,
        isQuiet: () => isLinkAlreadyOpen(getState(), link),
        isStillGranted: async () => !inSight.isForeign(),
        run() {
          lead();
          return {};
        },
      });
    };
    if (isAppProtocol(link)) {
      open(() => dispatch(NavigationActions.navigateToDeeplinkScreen(address)));
      return false;
    }
    const others = domainEscapeFromWebViewSelector(getState());
    if (isHttpProtocol(link) || !handleDeeplinkProtocol(link.protocol, others)) return true;
    open(() => void openURL(link.href));
    return false;
  };

  /** By this header the publisher's pages know the member. */
  const memberHeader = (address: string) => {
    const { session, app } = getState();
    const isPublisher = ownerOf(parseLink(address), app.appConfig) === 'publisher';
    return isPublisher && session.accessToken ? { 'X-UT': session.accessToken } : undefined;
  };

  // An address that is none of the web's.
  if (!source) {
    return (
      <View style={own}>
        <NoSuchArticle />
      </View>
    );
  }
  return (
    <WebPage
      {...props}
      key={loads}
      ref={page}
      source={source}
      style={[own, { marginBottom }]}
      label={t('screenReader.embedded')}
      headersFor={memberHeader}
      userAgent={userAgent}
      startScript={postMessageScript}
      onShouldStartLoadWithRequest={isForPage}
      onNavigationStateChange={(state) => {
        canGoBack.current = state.canGoBack;
        const foreignAddress = inSight.follow(state);
        onNavigationStateChange?.({ ...state, isEnableBack: enableBackButton, foreignAddress });
      }}
      onStay={() => dispatch(ToastrActions.addToast(t('networkIssue'), 'ERROR'))}
      onLoad={onLoad}
      loadingView={
        'uri' in source ? (
          <View style={style.cover}>
            <Spinner />
          </View>
        ) : undefined
      }
      failureView={<WebPageError style={style.cover} onRetry={() => page.current?.reload()} />}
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
