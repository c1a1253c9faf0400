import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { isAppProtocol, isHttpProtocol, isPhoneOrMailLink, parseLink } from '@/Links';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { getBundleId } from '@/Platform/device';
import { WebPage } from '@/Platform/WebPage/webPage';
import { addBackgroundPauseScript } from '@/Player';
import { useDispatch } from '@/Store/hooks';
import { useReloadOnReconnect } from '@/Web';
import { useEmbeddedPageHeight } from './useEmbeddedPageHeight';

type Props = {
  /** A complete HTML page. */
  html: string;
  title: string;
  width: number;
  /** The height until the page reports its own height. Browsers load off-screen pages faster if this height is 0. */
  height?: number;
  scrollEnabled?: boolean;
  /** Appended to the default user agent. */
  userAgent?: string;
  /** Called for tapped links. If undefined, the linked page replaces the embedded HTML. */
  onLink?: (url: string) => void;
};

/**
 * YouTube videos only play on pages with a URL.
 * Don't use https: Android could let an https page use the camera without asking the user.
 */
const baseUrl = `http://${getBundleId()}`;

/** Renders third-party HTML at its full height. The HTML has no access to the app. */
export function EmbeddedHtml({ html, title, width, height = 0, onLink, ...props }: Props) {
  const dispatch = useDispatch();
  const { reloadKey, onLoad } = useReloadOnReconnect(html);
  const pageHeight = useEmbeddedPageHeight(html, height, reloadKey);

  const openInApp = (url: string) => dispatch(NavigationActions.navigateToDeeplinkScreen(url));

  function shouldLoad(url: string, consumeTap: () => boolean) {
    const link = parseLink(url);
    const isForApp = isPhoneOrMailLink(link) || isAppProtocol(link);
    const open = isForApp ? openInApp : isHttpProtocol(link) && onLink;
    if (!open || !consumeTap()) return true;
    open(url);
    return false;
  }

  // Create the WebView after the text has rendered, because creating a WebView is slow and blocks the app.
  const [shouldRender, setShouldRender] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setShouldRender, 0, true);
    return () => clearTimeout(timer);
  }, []);

  const size = { width, height: pageHeight.height };
  if (!shouldRender) return <View style={size} />;
  return (
    <WebPage
      {...props}
      key={`${reloadKey} ${html}`}
      source={{ html: addBackgroundPauseScript(html), baseUrl }}
      label={title}
      startScript={reportHeightScript}
      onMessage={({ data }) => {
        const reportedHeight = Number(data);
        if (reportedHeight > 0) pageHeight.updateHeight(reportedHeight);
      }}
      onShouldStartLoadWithRequest={shouldLoad}
      onLoad={() => {
        if (onLoad()) pageHeight.markAsLoaded();
      }}
      isWithinText
      style={size}
    />
  );
}

/**
 * Runs in the embedded page and reports the page's height to the app.
 *
 * - Reports the height of off-screen pages too. Otherwise the text would move when the user scrolls to the page.
 * - Scales the height, because Android scales down pages that are wider than the WebView.
 * - Must run in old WebViews, which lack `visualViewport` and `ResizeObserver`.
 */
const reportHeightScript = `{
  const { documentElement: page } = document;
  let reportedHeight = 0;
  let timer = 0;
  const report = () => {
    timer = 0;
    // Read the height before the scale: reading the height updates the scale.
    const { offsetHeight } = page;
    const { scale } = window.visualViewport || { scale: 1 };
    const height = Math.ceil(offsetHeight * Math.min(1, scale));
    if (height !== reportedHeight) window.ReactNativeWebView.postMessage(String(reportedHeight = height));
  };
  const reportSoon = () => {
    if (!timer) timer = setTimeout(report, 100);
  };
  const changes = { attributes: true, characterData: true, childList: true, subtree: true };
  report();
  new MutationObserver(reportSoon).observe(page, changes);
  addEventListener('load', reportSoon, true);
  addEventListener('load', report);
  if (window.ResizeObserver) new ResizeObserver(reportSoon).observe(page);
}`;
