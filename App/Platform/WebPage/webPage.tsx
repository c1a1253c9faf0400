import { type ReactNode, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView, type WebViewMessageEvent } from 'react-native-webview';
import { useTouchResponderProps } from '../Input/touchResponder';
import { useUserActivation } from '../Input/useUserActivation';
import { millisecondsSince } from '../millisecondsSince';
import { useAutoRetry } from '../Network/autoRetry';
import { os } from '../os';
import { RunWhenVisible } from '../visibility';
import { isLinkTap } from './isLinkTap';
import {
  createMessageToPageScript,
  parseScriptEvent,
  reportBlankPageScript,
  type ScriptEvent,
} from './pageScripts';
import { getOrigin } from './url';
import { useExitFullScreenOnBack } from './useExitFullScreenOnBack';
import { usePageRequests } from './usePageRequests';
import { useVisiblePage } from './useVisiblePage';
import type { PageProps } from './webPageProps';
import { type PageEvents, translateWebViewEvents } from './webViewEvents';
import { makeWebViewSettings } from './webViewSettings';

export type * from './webPageProps';

type PageStatus =
  /** The first page of the WebView is loading, or Android is going back after a failure. */
  | 'loading'
  | 'visible'
  /** The failure view is visible until another page starts. */
  | 'failed'
  /** The OS has killed the WebView's process. The last page opens again when the user sees it. */
  | 'killed'
  /** The OS has killed the process twice within `CRASH_INTERVAL`. The last page only opens again if the user retries. */
  | 'crashed';

/**
 * Shows a web page in the platform's WebView.
 *
 * After a failure, `retry` returns to the last page that the user has seen. The app only repeats a request if no page has
 * started yet. Other requests could post a form or start a download again.
 */
export function WebPage({
  ref,
  source: initialSource,
  style,
  headersFor,
  onMessage,
  onNavigationStateChange,
  onFailure,
  onNextPageFailed,
  onShouldStartLoadWithRequest,
  onLoad,
  onFullScreen,
  loadingView,
  failureView,
  ...options
}: PageProps) {
  const webViewRef = useRef<WebView<object>>(null);
  const run = (script: string) => webViewRef.current?.injectJavaScript(`${script}; true;`);
  const [settings] = useState(() => makeWebViewSettings(options));
  const [status, setStatus] = useState<PageStatus>('loading');
  const { recordTouch, consumeTouch, consumeTap } = useUserActivation();
  const ownTouches = useTouchResponderProps();
  const video = useExitFullScreenOnBack(() => run('document.exitFullscreen()'));
  const visiblePage = useVisiblePage({ onNavigationStateChange, onFailure });
  const getVisibleUrl = () => visiblePage.getState().url;

  const requests = usePageRequests(initialSource, {
    headersFor,
    getVisibleUrl,
    onFormRejected: () => page.failed(),
    isAllowed(event) {
      const takeTap = () => isLinkTap(event) && consumeTap(getOrigin(getVisibleUrl()));
      return onShouldStartLoadWithRequest?.(event.url, takeTap) !== false;
    },
  });

  /** Call this if the app removes the WebView or mounts a new one. */
  const closePage = (next: PageStatus) => {
    visiblePage.reset();
    video.setIsFullScreen(false);
    setStatus(next);
  };
  const openLastPage = () => {
    closePage('loading');
    requests.openLastPage();
  };
  const retry = () => {
    if (status === 'loading') return;
    const { url, canGoBack, canGoForward } = visiblePage.getState();
    // Android: if the next page has failed, go back. This restores what the user has typed into a form. Don't go back if
    // "back" has failed, or if the failed page has replaced the last page in the history: this would skip the last page.
    // iOS: always open the last page in a new WebView. If it is the response to a form, going back fails.
    const shouldGoBack =
      os === 'android' && canGoBack && !canGoForward && !requests.isLastPage(url);
    if (!shouldGoBack) return openLastPage();
    setStatus('loading');
    webViewRef.current?.goBack();
  };
  useAutoRetry(status === 'failed' || status === 'loading' ? status : 'loaded', () => {
    if (!requests.hasStartedRef.current) openLastPage();
  });

  const showFailure = () => {
    visiblePage.setHasProblem(true);
    setStatus('failed');
  };
  const killedAtRef = useRef(Number.NEGATIVE_INFINITY);
  const showFirstPage = () => setStatus((current) => (current === 'loading' ? 'visible' : current));
  const page: PageEvents = {
    changed: visiblePage.update,
    started() {
      requests.onStarted();
      visiblePage.setHasProblem(false);
      visiblePage.checkHttpError();
      video.setIsFullScreen(false);
      setStatus((current) => (current === 'failed' ? 'visible' : current));
    },
    anchorOpened: requests.onFailedOrAnchorOpened,
    appeared() {
      visiblePage.update({ loading: false });
      requests.onAppeared(getVisibleUrl());
      visiblePage.checkHttpError();
      showFirstPage();
    },
    stoppedLoading() {
      // If the first page redirects to another one, keep the loading view.
      if (!requests.hasRequestedNextPage()) showFirstPage();
      // Android: if an HTTP error has no content, no page starts, so check here, too.
      visiblePage.checkHttpError();
      run(reportBlankPageScript);
    },
    failed() {
      requests.onFailedOrAnchorOpened();
      if (os === 'android' || status === 'loading') return showFailure();
      // iOS keeps the visible page, or its failure view, if the next page fails.
      visiblePage.setHasProblem(true);
      onNextPageFailed?.();
    },
    killed() {
      const isAgain = millisecondsSince(killedAtRef.current) < CRASH_INTERVAL;
      killedAtRef.current = Date.now();
      if (isAgain) visiblePage.setHasProblem(true);
      closePage(isAgain ? 'crashed' : 'killed');
    },
  };
  const { onScriptStarted, ...webViewEvents } = translateWebViewEvents({
    page,
    getVisibleUrl,
    getPendingUrl: requests.getPendingUrl,
    runPageScript: () => run(settings.injectedJavaScript),
    htmlUrl: 'html' in initialSource ? initialSource.baseUrl : '',
  });

  useImperativeHandle(ref, () => ({
    goBack: () => webViewRef.current?.goBack(),
    goForward: () => webViewRef.current?.goForward(),
    retry,
    async shownUrl() {
      if (os === 'android') await new Promise((done) => setTimeout(done, EVENT_DELAY));
      return getVisibleUrl();
    },
    post: (data, origin) => run(createMessageToPageScript(data, origin)),
  }));

  const setFullScreen = (isFullScreen: boolean) => {
    video.setIsFullScreen(isFullScreen);
    onFullScreen?.(isFullScreen);
  };
  const updateTitleAndHistory = ({
    title,
    canGoBack,
    canGoForward,
  }: WebViewMessageEvent['nativeEvent']) => visiblePage.update({ title, canGoBack, canGoForward });
  const scriptEvents: Record<ScriptEvent, (event: WebViewMessageEvent['nativeEvent']) => void> = {
    started: onScriptStarted,
    appeared(event) {
      updateTitleAndHistory(event);
      page.appeared();
    },
    stayedBlank() {
      // The page may be blank because it redirects to another one.
      if (requests.hasRequestedNextPage()) return;
      // An iframe can send the same event, so ignore it once the page is visible.
      const hasAppeared = !visiblePage.getState().loading;
      if (!hasAppeared) showFailure();
    },
    changed: updateTitleAndHistory,
    enteredFullScreen: () => setFullScreen(true),
    leftFullScreen: () => setFullScreen(false),
  };

  const covers: Record<PageStatus, ReactNode> = {
    loading: loadingView ?? (visiblePage.hasProblem && failureView),
    visible: undefined,
    failed: failureView,
    killed: <RunWhenVisible run={openLastPage} />,
    crashed: failureView,
  };
  // The WebView of a killed page must be removed.
  const hasWebView = status !== 'killed' && status !== 'crashed';
  return (
    <View style={[styles.box, style]}>
      {hasWebView && (
        <WebView
          key={requests.id}
          {...settings}
          {...ownTouches}
          {...webViewEvents}
          ref={webViewRef}
          source={requests.source}
          // Prevent the library's own error view.
          onError={(event) => {
            event.preventDefault();
            webViewEvents.onError?.(event);
          }}
          onMessage={({ nativeEvent }) => {
            const { data, url } = nativeEvent;
            const event = parseScriptEvent(data);
            if (event) return scriptEvents[event](nativeEvent);
            const origin = getOrigin(url);
            onMessage?.({
              data,
              origin,
              // Old Android WebViews report the page's full URL, even for iframes. New ones report the sender's origin.
              mayBeFromIframe: os === 'android' && url !== origin,
              takeTouch: () => consumeTouch(origin),
            });
          }}
          onTouchEnd={() => {
            recordTouch(getOrigin(getVisibleUrl()));
            video.onTouch();
          }}
          // Iframes may load any URL.
          onShouldStartLoadWithRequest={(event) =>
            event.isTopFrame === false || requests.shouldStart(event)
          }
          onHttpError={({ nativeEvent }) => visiblePage.onHttpError(nativeEvent.url)}
          onLoad={(event) => {
            webViewEvents.onLoad?.(event);
            onLoad?.();
          }}
        />
      )}
      {covers[status] && <View style={StyleSheet.absoluteFill}>{covers[status]}</View>}
    </View>
  );
}

// In milliseconds.
const CRASH_INTERVAL = 10_000;
/** How long to wait for `onLoadStart`, which Android delivers one frame after the page's messages. */
const EVENT_DELAY = 50;

const styles = StyleSheet.create({
  /** Views without a height have crashed the app on Android. */
  box: { overflow: 'hidden', minHeight: 1 },
});
