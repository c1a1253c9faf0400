import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { WebView, type WebViewNavigation } from 'react-native-webview';
import { onAppStateChange } from '../appState';
import { useTouchResponder } from '../Input/touchResponder';
import { useUserGesture } from '../Input/useUserGesture';
import { useAutoRetry } from '../Network/autoRetry';
import { os } from '../os';
import { timeSince } from '../timeSince';
import { WhenVisible } from '../visibility';
import {
  askWhere,
  FILLS_SCREEN,
  IS_DRAWN,
  IS_IN_PLACE,
  IS_NEW,
  IS_POSTED,
  scriptsOf,
  TITLE_CHANGED,
} from './pageScripts';
import { usePageVideoFullScreen } from './usePageVideoFullScreen';

/** A page by its address, or one made here, which stands at no address or at the one given. */
export type PageSource = { uri: string } | { html: string; baseUrl?: string };

export type PageMessage = {
  data: string;
  /**
   * Of the frame that said it, as the platform knows it: "https://a.example". "null" is nobody's. What a
   * page says of itself proves nothing.
   */
  origin: string;
  /** Some Android phones can't tell frames apart: any of those in the page may have said it. */
  isOfAnyFrame?: boolean;
  /** Whether the reader has just touched the page for this. Ask only where it counts: one touch lets one thing happen. */
  takeTouch?: () => boolean;
};

export type PageState = {
  url: string;
  title: string;
  loading: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
};

export type PageHandle = {
  goBack(): void;
  goForward(): void;
  reload(): void;
  stopLoading(): void;
  /** Where the page is. A new one may speak before the app knows of it: this waits until it does. */
  shownUrl(): Promise<string>;
  /**
   * Hands a text to the page, which hears it as a `message` event on its window. The page may have gone on
   * to another address meanwhile: it gets the text only while it is still of that origin.
   */
  post(data: string, origin: string): void;
};

export type PageProps = {
  ref?: Ref<PageHandle>;
  /** What it shows first. For another one give the component another `key`. */
  source: PageSource;
  /** Names the page to those who don't see it. */
  label: string;
  style?: StyleProp<ViewStyle>;
  /** What the first request carries. Asked again when the server sends it on to another host. */
  headersFor?: (url: string) => Record<string, string> | undefined;
  /** Follows the phone's own in the user agent. */
  userAgent?: string;
  /** Runs once in every page that has loaded, not in the frames inside it. It speaks through `window.ReactNativeWebView`. */
  startScript?: string;
  onMessage?: (message: PageMessage) => void;
  /** Also when the page itself changes its address or its title. */
  onNavigationStateChange?: (state: PageState) => void;
  /** Told when a page can't be loaded, or none is at its address, and when one has come. */
  onFailure?: (hasFailed: boolean) => void;
  /** An iPhone keeps the page whose next one can't be loaded, so nothing else tells the reader of that failure. */
  onStay?: () => void;
  /** Whether the page may go there. It never goes anywhere but to web pages. A tap counts once, too. */
  onShouldStartLoadWithRequest?: (url: string, takeTap: () => boolean) => boolean;
  /** The page is there, with all that it takes from elsewhere; some of that may have failed. */
  onLoad?: () => void;
  /** A film in it begins to fill the screen, or no longer does. */
  onFullScreen?: (isFullScreen: boolean) => void;
  scrollEnabled?: boolean;
  /** It has the ground of the text, and on iPhones does not give way at its ends. */
  isWithinText?: boolean;
  /** Films start by themselves. */
  autoplay?: boolean;
  /** Lies over the page until it is there. */
  loadingView?: ReactElement;
  /** Lies over the page when it can't be loaded. */
  failureView?: ReactElement;
};

/** One web page with its history. It reaches nothing of the app but `onMessage`. */
export function WebPage({
  ref,
  source: first,
  label,
  style,
  headersFor,
  userAgent,
  startScript = '',
  onMessage,
  onNavigationStateChange,
  onFailure,
  onStay,
  onShouldStartLoadWithRequest,
  onLoad,
  onFullScreen,
  scrollEnabled = true,
  isWithinText = false,
  autoplay = false,
  loadingView,
  failureView,
}: PageProps) {
  const page = useRef<WebView<object>>(null);
  /** Android hands its view all that it was given first, the page too, whenever one thing of it changes. */
  const [kept] = useState(() => ({
    accessibilityLabel: label,
    applicationNameForUserAgent: userAgent?.trim(),
    ...scriptsOf(startScript),
    scrollEnabled,
    bounces: !isWithinText,
    style: isWithinText && styles.clear,
    mediaPlaybackRequiresUserAction: !autoplay,
  }));
  const withHeaders = (wanted: PageSource) =>
    'uri' in wanted ? { ...wanted, headers: headersFor?.(wanted.uri) } : wanted;
  const [source, setSource] = useState(() => withHeaders(first));
  /** Until then the server may still send the first request on, with all that it carries. */
  const hasCome = useRef(false);
  /** Another one brings another view. */
  const [beginning, setBeginning] = useState(0);
  const [isDrawn, setDrawn] = useState(false);
  const [state, setState] = useState<Condition>('there');
  const shown = useRef(nowhere);
  /** The next page, which an iPhone tells as if it were there. */
  const asked = useRef<PageState>(undefined);
  /** Where the page is going: with a form, from the page on which the reader has filled that in. */
  const way = useRef<Way>({ to: ANYWHERE });
  /** The reader has done something with the page that is there: it is not one that only leads on. */
  const isHis = useRef(false);
  /** How far back leads from the page that is there: past the answers to forms. */
  const leap = useRef(-1);
  const { recordTouch, consumeTouch, consumeTap } = useUserGesture();
  const ownTouches = useTouchResponder();
  const film = usePageVideoFullScreen(() =>
    page.current?.injectJavaScript('document.exitFullscreen(); true;'),
  );
  const revivedAt = useRef(0);
  /** Some servers answer with a page that says that there is none. Android tells of it before that page begins. */
  const isRefusal = useRef(false);
  const hasEnded = state === 'ended' || state === 'endedAgain';
  const isMissing = state !== 'there' && state !== 'ended';
  const tellFailure = useEffectEvent((told: boolean) => onFailure?.(told));
  useEffect(() => tellFailure(isMissing), [isMissing]);

  const onEnd = () => {
    film.setIsFullScreen(false);
    setState(timeSince(revivedAt.current) < AT_ONCE ? 'endedAgain' : 'ended');
  };
  /** In another view: an iPhone that was led on to an address takes it for the one that it shows. */
  const begin = (wanted: PageSource) => {
    hasCome.current = false;
    way.current = { to: ANYWHERE };
    isHis.current = false;
    shown.current = nowhere;
    setDrawn(false);
    setSource(withHeaders(wanted));
    setBeginning((before) => before + 1);
  };
  const revive = () => {
    revivedAt.current = Date.now();
    begin('uri' in source ? { uri: shown.current.url || source.uri } : source);
    setState('there');
  };
  const reload = () => {
    // Of the first page, and of those that it has added to the history, the first request is made again.
    const { url, canGoBack } = shown.current;
    hasCome.current = canGoBack && 'uri' in source && originOf(url) !== originOf(source.uri);
    way.current = { to: ANYWHERE };
    setDrawn(false);
    page.current?.reload();
  };
  const come = () => setState(isRefusal.current ? 'deadEnd' : 'there');
  const step = (direction: 'goBack' | 'goForward') => {
    way.current = { to: ANYWHERE };
    leap.current = direction === 'goBack' ? -1 : 1;
    // Below a failure view there may be a page that only leads on.
    if (state === 'there' || state === 'deadEnd') isHis.current = true;
    page.current?.[direction]();
  };
  const leadToForm = () => {
    const { formAt } = way.current;
    setState('returning');
    setDrawn(false);
    // Where a form is posted to its own address, Android has lost the page with it.
    if (formAt === shown.current.url) begin({ uri: formAt });
    else if (shown.current.canGoBack) step('goBack');
    else begin(first);
  };
  const tryAgain = () => {
    if (hasEnded) revive();
    else if (state === 'lost') leadToForm();
    else reload();
  };
  useAutoRetry(state === 'failed' ? 'failed' : 'loaded', reload);
  useEffect(
    () =>
      onAppStateChange((state) => {
        // A link may have opened another app. An iPhone has told its address as that of the page.
        if (os === 'ios' && state === 'active') page.current?.injectJavaScript(askWhere);
      }),
    [],
  );

  useImperativeHandle(ref, () => ({
    goBack: () => step('goBack'),
    goForward: () => step('goForward'),
    reload: tryAgain,
    stopLoading: () => page.current?.stopLoading(),
    async shownUrl() {
      if (os === 'android') await new Promise((resolve) => setTimeout(resolve, FRAMES));
      return shown.current.url;
    },
    post: (data, origin) =>
      page.current?.injectJavaScript(
        `if (location.origin === ${JSON.stringify(origin)})
          window.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(data)} }));
        true;`,
      ),
  }));

  function mayLoad(request: WebViewNavigation): boolean {
    const { url } = request;
    if ('html' in source && source.baseUrl && originOf(url) === originOf(source.baseUrl)) {
      // Nothing else stands where a page made here does: its relative links lead nowhere.
      return !shown.current.url || url.startsWith(`${originOf(url)}/#`);
    }
    const takeOwnTap = () => isByTap(request) && consumeTap(originOf(shown.current.url));
    if (onShouldStartLoadWithRequest?.(url, takeOwnTap) === false) return false;
    // A page made here may stand at no address.
    if (!/^https?:/i.test(url)) return 'html' in source && url === 'about:blank';
    if (request.navigationType === 'formresubmit') {
      passAnswer(url);
      return false;
    }
    if (request.navigationType === 'click') isHis.current = true;
    const isPosted = request.navigationType === 'formsubmit';
    way.current = isPosted ? { formAt: shown.current.url } : { to: url };
    // A page that shows nothing may post a form, as shops do on the way to a payment.
    if (isPosted) hasCome.current = true;
    const isSentOn =
      !hasCome.current &&
      'uri' in source &&
      source.headers !== undefined &&
      originOf(url) !== originOf(source.uri);
    // Headers would go along to whatever host the first one names.
    if (isSentOn) begin({ uri: url });
    return !isSentOn;
  }

  /** An iPhone would post the form once more. Who goes back passes its answer by. */
  function passAnswer(url: string) {
    // It has just asked its cache for that. A page that only loads itself again is asked for at once.
    const isOnWayBack = way.current.to === url && leap.current < 0;
    if (isOnWayBack) leap.current -= 1;
    const go = isOnWayBack
      ? `history.go(${leap.current})`
      : `location.replace(${JSON.stringify(url)})`;
    // Once the phone has heard that it must not.
    setTimeout(() => page.current?.injectJavaScript(`${go}; true;`), 0);
  }

  const tellState = ({ url, title, loading, canGoBack, canGoForward }: PageState) => {
    shown.current = { url, canGoBack };
    onNavigationStateChange?.({ url, title, loading, canGoBack, canGoForward });
  };
  /**
   * What a page says knows the state of the whole view, and where the frame that spoke was loaded from. That may still
   * be the page before: iPhones tell of an address as soon as they ask for it.
   */
  const tellWhere = (told: PageState) => {
    const isThere = originOf(told.url) === originOf(shown.current.url);
    tellState({ ...told, url: isThere ? shown.current.url : told.url });
  };

  // Android wants the view of such a page taken away.
  if (hasEnded) {
    return <View style={style}>{isMissing ? failureView : <WhenVisible run={revive} />}</View>;
  }
  return (
    <WebView
      key={beginning}
      {...kept}
      {...ownTouches}
      ref={page}
      source={source}
      containerStyle={[styles.box, style]}
      onMessage={({ nativeEvent }) => {
        const { data, url } = nativeEvent;
        const origin = originOf(url);
        if (data === IS_NEW) {
          isHis.current = false;
          return;
        }
        if (data === IS_POSTED) {
          way.current = { formAt: shown.current.url };
          return;
        }
        if (data === IS_DRAWN) {
          hasCome.current = true;
          setDrawn(true);
          if (os === 'android') return;
          // An iPhone waits for its last picture: until then it would be covered, and asked for again.
          come();
          return tellWhere({ ...nativeEvent, loading: false });
        }
        if (data === FILLS_SCREEN || data === IS_IN_PLACE) {
          film.setIsFullScreen(data === FILLS_SCREEN);
          return onFullScreen?.(data === FILLS_SCREEN);
        }
        if (data === TITLE_CHANGED) return tellWhere(nativeEvent);
        // Where Android can't tell frames apart, it gives the whole address of the page.
        const isOfAnyFrame = os === 'android' && url !== origin;
        onMessage?.({ data, origin, isOfAnyFrame, takeTouch: () => consumeTouch(origin) });
      }}
      onTouchStart={() => {
        isHis.current = true;
      }}
      onTouchEnd={() => {
        recordTouch(originOf(shown.current.url));
        film.onTouch();
      }}
      onNavigationStateChange={(told) =>
        tellState(told === asked.current ? { ...told, loading: true } : told)
      }
      // The library opens outside the app whatever is not on its list.
      originWhitelist={['*']}
      // Frames inside the page load as they like. Android asks only about those that would leave the web.
      onShouldStartLoadWithRequest={(request) => request.isTopFrame === false || mayLoad(request)}
      onError={(event) => {
        const { nativeEvent } = event;
        if (os === 'ios' && isHis.current) {
          // It still has the page before, and has told the address of the next one.
          event.preventDefault();
          setState('deadEnd');
          tellState(nativeEvent);
          return onStay?.();
        }
        const { to, formAt } = way.current;
        // Android does not ask about forms. Those of a page that is drawn tell of themselves.
        const isPosted = formAt !== undefined || (!to && !isDrawn);
        // An iPhone would load the page again that has posted it by itself.
        const isStillLost = os === 'ios' && (state === 'lost' || state === 'returning');
        const isKept = nativeEvent.description === KEPT_FROM_POSTING;
        setState(isPosted || isStillLost || isKept ? 'lost' : 'failed');
      }}
      onHttpError={() => {
        isRefusal.current = true;
      }}
      onLoadStart={({ nativeEvent }) => {
        // An iPhone tells of it before the server has answered.
        if (os === 'ios') {
          asked.current = nativeEvent;
          isRefusal.current = false;
          return film.setIsFullScreen(false);
        }
        hasCome.current = true;
        if (way.current.to === nativeEvent.url || way.current.to === ANYWHERE) way.current = {};
        // The page has only given itself another address, or Android shows that there is none.
        if (!nativeEvent.loading) return;
        // The form has its answer.
        if (way.current.formAt) way.current = {};
        come();
        setDrawn(false);
        film.setIsFullScreen(false);
        // By itself Android waits with the script for the last picture.
        page.current?.injectJavaScript(kept.injectedJavaScript);
      }}
      onLoad={() => {
        leap.current = -1;
        come();
        // An iPhone's page has loaded once more when it adds an entry to its history.
        if (os === 'android') isRefusal.current = false;
        onLoad?.();
      }}
      onLoadEnd={() => {
        hasCome.current = true;
      }}
      // An iPhone does not tell that a page has broken off in its midst.
      onLoadProgress={({ nativeEvent }) => {
        if (os === 'ios' && nativeEvent.progress === 1) setDrawn(true);
      }}
      onRenderProcessGone={onEnd}
      onContentProcessDidTerminate={onEnd}
      // Else an iPhone brakes pages harder than lists. As the word "normal" it would end the app on Android.
      decelerationRate={0.998}
      // Android would tell every page where the reader is, once the app may know it.
      geolocationEnabled={false}
      setSupportMultipleWindows={false}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      startInLoadingState={loadingView !== undefined}
      // The library would show it until the last picture has come.
      renderLoading={() => cover(!isDrawn && loadingView)}
      renderError={() =>
        cover(state === 'failed' || state === 'lost' ? failureView : !isDrawn && loadingView)
      }
    />
  );
}

const cover = (view: ReactNode) =>
  view ? <View style={StyleSheet.absoluteFill}>{view}</View> : <View />;

const styles = StyleSheet.create({
  /**
   * As large as its host says: the library's own would be as high as all that stands around it. One without any
   * height has ended apps on Android.
   */
  box: { flex: 0, minHeight: 1 },
  clear: { backgroundColor: 'transparent' },
});

type Condition =
  | 'there'
  /** It comes by itself, as soon as it can. */
  | 'failed'
  /** With a form that was posted. */
  | 'lost'
  /** The reader goes back to that form. */
  | 'returning'
  /**
   * Its server says that there is none, or an iPhone still has it, since the next one did not come: if nothing in it
   * leads on, its host has to.
   */
  | 'deadEnd'
  /** Phones end pages to get their memory back, mostly those that nobody sees. */
  | 'ended'
  | 'endedAgain';

type Way = { to?: string; formAt?: string };
/** What the app itself asks for, whose address may not be known. */
const ANYWHERE = '*';

/** Android's word for a page that came in answer to a form, and that it has not kept. */
const KEPT_FROM_POSTING = 'net::ERR_CACHE_MISS';

/** In milliseconds. A page that ends so soon after it has come back might do so for ever. */
const AT_ONCE = 10_000;

/** In milliseconds. Android tells with the next frame that a page is shown, and at once what it says. */
const FRAMES = 50;

const nowhere = { url: '', canGoBack: false };

/** A script can ask for another page as well; the phones tell that apart in ways of their own. */
const isByTap = ({ url, loading, navigationType, mainDocumentURL }: WebViewNavigation) =>
  os === 'android'
    ? loading
    : navigationType === 'click' ||
      (navigationType === 'other' && mainDocumentURL === url && !loading);

function originOf(url: string): string {
  try {
    return new URL(url).origin;
  } catch {
    return 'null';
  }
}
