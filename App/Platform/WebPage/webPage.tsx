import { type ReactNode, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView, type WebViewNavigation } from 'react-native-webview';
import { useTouchResponderProps } from '../Input/touchResponder';
import { useUserActivation } from '../Input/useUserActivation';
import { millisecondsSince } from '../millisecondsSince';
import { useAutoRetry } from '../Network/autoRetry';
import { os } from '../os';
import { RunWhenVisible } from '../visibility';
import { isLinkTap } from './isLinkTap';
import {
  createMessageToPageScript,
  createRedirectScript,
  parsePageEvent,
  reportState,
} from './pageScripts';
import {
  getStatusAfterTimeout,
  isPageHiddenByFailure,
  type PageStatus,
  toLoadState,
  usePageStatus,
} from './pageStatus';
import { useExitFullScreenOnBack } from './useExitFullScreenOnBack';
import { useWebViewSource } from './useWebViewSource';
import type { PageProps, PageSource, PageState } from './webPageProps';
import type { PageEventHandlers, PlatformBehavior } from './webViewEvents';
import { makeWebViewSettings } from './webViewSettings';
import { getOrigin, removeHash, useWebViewState } from './webViewState';

export type * from './webPageProps';

/**
 * Shows a web page in the platform's WebView.
 *
 * - `page` stores what the WebView has reported. `status` decides what the user sees.
 * - A page has loaded once its injected script reports the first paint.
 * - The next page starts with `onLoadStart` on Android, and with the script's `started` event on iOS.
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
  const page = useWebViewState(onNavigationStateChange);
  const [status, setStatus] = usePageStatus(onFailure);
  const { source, ...webViewSource } = useWebViewSource(initialSource, headersFor);
  const [settings] = useState(() => makeWebViewSettings(options));
  const run = (script: string) => webViewRef.current?.injectJavaScript(`${script}; true;`);
  const { recordTouch, consumeTouch, consumeTap } = useUserActivation();
  const ownTouches = useTouchResponderProps();
  const video = useExitFullScreenOnBack(() => run('document.exitFullscreen()'));

  const showPage = () => {
    const { stage } = page.get();
    if (stage === 'failed') return;
    if (stage === 'requested') page.update({ stage: 'painted' });
    setStatus(page.checkHttpError() ? 'httpError' : 'loaded');
  };
  const fail = (isForm: boolean) => {
    page.update({ stage: 'failed', httpErrorUrl: undefined });
    setStatus(isForm ? 'notRepeatable' : 'failed');
  };

  /** Sets the status after the WebView has stopped loading, if the page has not reported a first paint. */
  const endLoading = () => {
    const { state, stage, completedAt, isFormResponse } = page.get();
    if (completedAt === undefined || stage === 'painted' || stage === 'failed') return;
    // Some pages never report a first paint, e.g. pages that only contain an iframe with a video.
    const hasLoaded = stage === 'parsed' && !page.checkHttpError();
    // Not a failure: the WebView has started a download, which has no URL, or shows HTML from the app.
    const isDownloadOrHtml = !state.url || 'html' in source;
    if (hasLoaded || (isDownloadOrHtml && stage !== 'requested')) return showPage();
    // Don't report a failure after `EVENT_DELAY`: the injected script may still report that the page has loaded.
    if (millisecondsSince(completedAt) < SCRIPT_TIMEOUT / 2) return;
    if (stage === 'requested') endRetry();
    else if (stage === 'silent') setStatus(getStatusAfterTimeout);
    // The connection was lost, or the error page is empty. A later `painted` event still shows the page.
    else setStatus(isFormResponse ? 'notRepeatable' : 'failed');
  };
  const updateProgress = (progress: number) => {
    page.update({ completedAt: progress === 1 ? Date.now() : undefined });
    if (progress !== 1) return;
    setTimeout(endLoading, EVENT_DELAY);
    setTimeout(endLoading, SCRIPT_TIMEOUT);
  };

  /** Loads a page in a new WebView, which has no history. */
  const restart = (next: PageSource) => {
    page.report({ canGoBack: false, canGoForward: false });
    page.reset();
    webViewSource.replace(next);
    setStatus(isPageHiddenByFailure(status) ? 'retrying' : 'loading');
  };
  const restartKilled = () => {
    const { url } = page.get().state;
    restart('uri' in source ? { uri: url || source.uri } : source);
    page.update({ restoredAt: Date.now(), stage: 'requested' });
  };
  const onKilled = () => {
    video.setIsFullScreen(false);
    page.update({ completedAt: undefined });
    page.report({ canGoBack: false, canGoForward: false });
    // The URL of a failed form can't be requested again, so restart with the page that posted the form.
    if (status === 'notRepeatable') page.report({ url: page.getFormUrl() ?? '' });
    setStatus(millisecondsSince(page.get().restoredAt) < KILLED_AGAIN ? 'killedAgain' : 'killed');
  };

  /** Starts a retry. `loadingView` or `failureView` covers the page until the page has loaded. */
  const startRetry = () => {
    page.update({ stage: 'requested' });
    setStatus('retrying');
    endLoadingUnlessStarted();
  };
  /** Ends the loading state unless the WebView starts to load a page within the timeout. */
  const endLoadingUnlessStarted = () => {
    page.update({ completedAt: Date.now() });
    setTimeout(endLoading, SCRIPT_TIMEOUT);
  };
  /** Called if a retry has loaded no page, because it has started a download or opened another app. */
  const endRetry = () => {
    const { state, request } = page.get();
    // If going back has loaded no page either, don't try again: each attempt could repeat the download.
    if (state.canGoBack && !request?.isStep) step(-1);
    else setStatus('notRepeatable');
  };
  const step = (steps: -1 | 1) => {
    // `status` can be outdated if `endRetry` calls this, as it runs in a timer. `stage` is always current.
    if (isPageHiddenByFailure(status) || page.get().stage === 'requested') startRetry();
    else page.markUsed();
    page.update({ request: { isStep: true }, steps });
    webViewRef.current?.[steps < 0 ? 'goBack' : 'goForward']();
  };
  const reload = () => {
    const { url, canGoBack } = page.get().state;
    // Reloading the first page sends its headers again. `canGoBack` can be true there, too, because of `pushState`.
    const isFirst = !canGoBack || ('uri' in source && getOrigin(url) === getOrigin(source.uri));
    page.update({ request: {}, sendsHeaders: isFirst });
    webViewRef.current?.reload();
  };
  const returnToForm = () => {
    const { request, state, steps } = page.get();
    const formUrl = page.getFormUrl();
    // Android replaces a page that posts a form to its own URL with the response, so "back" can't return to the form.
    if (formUrl && formUrl === request?.url) restart({ uri: formUrl });
    // If `steps` isn't 1 or -1, the previous page is the response to another form, so load the first page instead.
    else if (state.canGoBack && Math.abs(steps) === 1) step(-1);
    else restart(initialSource);
  };
  const retry = () => {
    const { request, steps } = page.get();
    // Don't start a second request: on iOS it would cancel the first one and never be sent.
    if (status === 'loading' || status === 'retrying') return;
    if (status === 'killedAgain') return restartKilled();
    if (!isPageHiddenByFailure(status)) return reload();
    startRetry();
    if (status === 'notRepeatable') returnToForm();
    else if (!request?.url) reload();
    else run(request.isStep ? `history.go(${steps})` : createRedirectScript(request.url));
  };
  useAutoRetry(toLoadState(status), retry);

  useImperativeHandle(ref, () => ({
    goBack: () => step(-1),
    goForward: () => step(1),
    reload: retry,
    stopLoading: () => webViewRef.current?.stopLoading(),
    async shownUrl() {
      if (reportsUrlLate) await new Promise((done) => setTimeout(done, EVENT_DELAY));
      return page.get().state.url;
    },
    post: (data, origin) => run(createMessageToPageScript(data, origin)),
  }));

  /** Returns false to reject a request. iOS reports every request, Android only links, scripts and redirects. */
  function shouldStartLoad(event: WebViewNavigation): boolean {
    const { url, navigationType } = event;
    const { state, request, sendsHeaders } = page.get();
    if ('html' in source && source.baseUrl && getOrigin(url) === getOrigin(source.baseUrl)) {
      // The app's HTML is the only page at `baseUrl`, so only allow this HTML and links to its anchors.
      return !state.url || url.startsWith(`${getOrigin(url)}/#`);
    }
    const isForm = navigationType === 'formsubmit';
    const takeOwnTap = () => isLinkTap(event) && consumeTap(getOrigin(state.url));
    const isRejected = onShouldStartLoadWithRequest?.(url, takeOwnTap) === false;
    if (isRejected || !/^https?:/i.test(url)) {
      // If the server has redirected a form or a retry to another app, no page will load.
      if (isForm) page.update({ request: undefined });
      if (page.get().stage === 'requested') endLoadingUnlessStarted();
      return !isRejected && 'html' in source && url === 'about:blank';
    }
    if (navigationType === 'formresubmit') {
      skipFormResponse(url);
      return false;
    }
    if (navigationType === 'click') page.markUsed();
    const isStep = navigationType === 'backforward';
    const isWithinPage = url.includes('#') && removeHash(url) === removeHash(state.url);
    // Links to an anchor load nothing. "Back" may load another page with the same URL, e.g. a form's response.
    if (isWithinPage && !isStep && navigationType !== 'reload') return true;

    if (!isForm && sendsHeaders && !webViewSource.mayRedirectTo(url)) {
      restart({ uri: url });
      return false;
    }
    // If the server redirects a form to `url`, it has already received the form. A retry must not post the form again.
    const isReceived = request?.formUrl !== undefined && request.url !== url;
    const formUrl = isForm && !isReceived ? state.url : undefined;
    page.update({ request: { url, formUrl, isStep } });
    // Forms are posted without the headers from `headersFor`, so the server may redirect them to any origin.
    if (isForm) page.update({ sendsHeaders: false });
    return true;
  }

  /** Called if iOS would post a form again to restore its response. Skips the response in the history instead. */
  function skipFormResponse(url: string) {
    const { request, steps } = page.get();
    // After a reload, load the URL without posting the form.
    let script = createRedirectScript(url);
    if (request?.isStep && request.url === url) {
      const further = steps + Math.sign(steps);
      page.update({ request: { isStep: true }, steps: further });
      script = `history.go(${further}); ${reportState}`;
      endLoadingUnlessStarted();
    }
    // `shouldStartLoad` must return false first, so that the WebView rejects the form's request before the script runs.
    setTimeout(run, 0, script);
  }

  const setFullScreen = (isFullScreen: boolean) => {
    video.setIsFullScreen(isFullScreen);
    onFullScreen?.(isFullScreen);
  };

  /** Handles the events of the injected script. */
  const pageEvents: PageEventHandlers = {
    started({ url }) {
      if (!page.canStart(url)) return;
      onPageStarted(url);
      page.update({ stage: 'started', isUsed: false, isHttpError: false });
      page.checkHttpError();
      video.setIsFullScreen(false);
    },
    parsed() {
      const { stage } = page.get();
      if (stage !== 'painted' && stage !== 'failed') page.update({ stage: 'parsed' });
    },
    painted({ title, canGoBack, canGoForward }) {
      if (page.get().stage === 'failed') return;
      page.update({ stage: 'painted' });
      page.report({ title, canGoBack, canGoForward, loading: false });
      showPage();
    },
    stateChanged: ({ title, canGoBack, canGoForward }) =>
      page.report({ title, canGoBack, canGoForward }),
    formPosted: () => page.update({ request: { formUrl: page.get().state.url } }),
    enteredFullScreen: () => setFullScreen(true),
    leftFullScreen: () => setFullScreen(false),
  };

  const android: PlatformBehavior = {
    reportsUrlLate: true,
    // Old WebViews report the page's full URL, even for iframes. New ones report the origin, e.g. "https://a.example".
    mayBeFromIframe: (url) => url !== getOrigin(url),
    // Don't do this in `onLoadStart`: Android also calls it when the page with the form changes its URL.
    onPageStarted: () => page.get().request?.formUrl && page.endRequest(),
    onLoadStart({ nativeEvent }) {
      const { request, stage } = page.get();
      // Android may report HTML from the app with a "data:" URL.
      const isMadeByApp = 'html' in source && nativeEvent.url.startsWith('data:');
      const url = isMadeByApp ? (source.baseUrl ?? 'about:blank') : nativeEvent.url;
      page.report({ ...nativeEvent, url });
      page.update({ sendsHeaders: false });
      if (request && !request.formUrl && (request.url ?? url) === url) page.endRequest();
      // Android also calls `onLoadStart` for its own error page.
      if (stage === 'failed') return;
      // If the page has only changed its URL, the injected script reports `parsed` and `painted` again.
      page.update({ stage: 'silent' });
      // Inject the script now. Android would only inject it after the last image has loaded.
      run(settings.injectedJavaScript);
    },
    // Don't use the URL in `onLoadProgress` and `onLoad`: it may belong to a rejected request.
    onLoadProgress({ nativeEvent: { progress, title, canGoBack, canGoForward } }) {
      if (progress === 1) page.report({ title, canGoBack, canGoForward });
      updateProgress(progress);
    },
    onLoad({ nativeEvent: { title, canGoBack, canGoForward } }) {
      page.report({ title, canGoBack, canGoForward, loading: false });
      onLoad?.();
    },
    onError(event) {
      event.preventDefault();
      const { request, stage } = page.get();
      const { url, description } = event.nativeEvent;
      // Only the injected script reports posted forms. It may not have run before the first paint, so assume a form.
      const isForm = request ? request.formUrl !== undefined : stage !== 'painted';
      page.update({ request: request?.formUrl ? { ...request, url } : undefined });
      fail(isForm || description === FORM_RESPONSE_NOT_CACHED);
    },
    onRenderProcessGone: onKilled,
  };

  const reportIos = (event: PageState) => {
    const { state, request } = page.get();
    const { canGoBack, canGoForward } = event;
    // iOS can report the next page's URL while the current page is still visible. Ignore this URL.
    const isNext = event.url === request?.url || getOrigin(event.url) !== getOrigin(state.url);
    if (event.loading && isNext) return page.report({ canGoBack, canGoForward });
    page.report({ ...event, loading: event.loading && state.loading });
  };
  const ios: PlatformBehavior = {
    mayBeFromIframe: () => false,
    onPageStarted(url) {
      page.report({ url, loading: true });
      page.endRequest();
    },
    onLoadStart() {
      const { stage } = page.get();
      if (stage === 'requested') page.update({ completedAt: undefined });
      // After a failure, the events of the injected script are ignored. Accept them again for the new page.
      if (stage === 'failed') page.update({ stage: 'silent' });
    },
    onLoadProgress({ nativeEvent }) {
      const { progress, loading } = nativeEvent;
      // If `loading` is true, the event belongs to a canceled request.
      if (progress === 1 && !loading) reportIos(nativeEvent);
      const isRetry = page.get().stage === 'requested';
      // The progress only exceeds 0.1 if the WebView receives a page. PDFs don't report `started`.
      if (isRetry && progress > 0.1 && progress < 1) page.update({ stage: 'silent' });
      // A retry may have canceled this request, so don't end the retry.
      if (!loading || !isRetry) updateProgress(progress);
    },
    // iOS also calls this when the page changes its URL, so check whether `url` is the URL of the current request.
    onLoad({ nativeEvent }) {
      onLoad?.();
      const { url, loading, navigationType } = nativeEvent;
      reportIos(nativeEvent);
      const { request, httpErrorPages } = page.get();
      // Pages from the cache and PDFs don't report `started`, so end the request here.
      if (request?.url === url && !loading) {
        page.endRequest();
        const isHttpError = httpErrorPages.includes(removeHash(url));
        page.update({ stage: 'parsed', isUsed: true, isHttpError });
        run(settings.injectedJavaScript);
        showPage();
      } else if (navigationType === 'backforward') showPage();
    },
    onError(event) {
      event.preventDefault();
      reportIos(event.nativeEvent);
      const { state, request, isUsed } = page.get();
      if (isUsed) {
        page.update({ request: undefined });
        setStatus('nextPageFailed');
        return onNextPageFailed?.();
      }
      // `retry` repeats the request with a script in the current page. Without a page, `retry` must reload the WebView.
      page.update({ request: state.url ? request : undefined, sendsHeaders: false });
      fail(request?.formUrl !== undefined);
    },
    onContentProcessDidTerminate: onKilled,
  };
  const { reportsUrlLate, mayBeFromIframe, onPageStarted, ...webViewEvents } =
    os === 'android' ? android : ios;

  const covers: Partial<Record<PageStatus, ReactNode>> = {
    loading: loadingView,
    retrying: loadingView ?? failureView,
    failed: failureView,
    notRepeatable: failureView,
    killed: <RunWhenVisible run={restartKilled} />,
    killedAgain: failureView,
  };
  return (
    <View style={[styles.box, style]}>
      {/* Android requires that the WebView of a killed page is removed. */}
      {status !== 'killed' && status !== 'killedAgain' && (
        <WebView
          key={webViewSource.id}
          {...settings}
          {...ownTouches}
          {...webViewEvents}
          ref={webViewRef}
          source={source}
          onMessage={({ nativeEvent }) => {
            const { data, url } = nativeEvent;
            const event = parsePageEvent(data);
            if (event) return pageEvents[event](nativeEvent);
            const origin = getOrigin(url);
            onMessage?.({
              data,
              origin,
              mayBeFromIframe: mayBeFromIframe(url),
              takeTouch: () => consumeTouch(origin),
            });
          }}
          onTouchStart={page.markUsed}
          onTouchEnd={() => {
            recordTouch(getOrigin(page.get().state.url));
            video.onTouch();
          }}
          // Iframes may load any URL.
          onShouldStartLoadWithRequest={(event) =>
            event.isTopFrame === false || shouldStartLoad(event)
          }
          onHttpError={({ nativeEvent: { url } }) => page.update({ httpErrorUrl: removeHash(url) })}
        />
      )}
      {covers[status] && <View style={StyleSheet.absoluteFill}>{covers[status]}</View>}
    </View>
  );
}

// In milliseconds.
const KILLED_AGAIN = 10_000;
const SCRIPT_TIMEOUT = 2000;
/** How long to wait for events that Android delivers one frame after the page's messages, e.g. `onLoadStart`. */
const EVENT_DELAY = 50;

const FORM_RESPONSE_NOT_CACHED = 'net::ERR_CACHE_MISS';

const styles = StyleSheet.create({
  /** Views without a height have crashed the app on Android. */
  box: { overflow: 'hidden', minHeight: 1 },
});
