import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { isAppProtocol, isHttpProtocol, isPhoneOrMailLink, parseLink } from '@/Links';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { getBundleId } from '@/Platform/device';
import { WebPage } from '@/Platform/WebPage/webPage';
import { pauseYouTubeInBackground } from '@/Player';
import { useDispatch } from '@/Store/hooks';
import { useReloadOnReconnect } from '@/Web';
import { useEmbeddedPageHeight } from './useEmbeddedPageHeight';

type Props = {
  /** A whole page, made by `generateHtml`. */
  html: string;
  title: string;
  width: number;
  /** Its height until the page has told its own. Browsers let a page that has any rest until it is in sight. */
  height?: number;
  scrollEnabled?: boolean;
  /** Follows the phone's own in the user agent. */
  userAgent?: string;
  /** Takes the links that the reader taps; without it they open in their place. */
  onLink?: (url: string) => void;
};

/**
 * YouTube plays only for pages that say who they are. One that stood at an https address might use the camera,
 * too: Android lets it without a question, once the app may.
 */
const baseUrl = `http://${getBundleId()}`;

/** Somebody else's piece of a page, as high as it wants to be. It reaches nothing of the app. */
export function EmbeddedFragment({ html, title, width, height = 0, onLink, ...props }: Props) {
  const dispatch = useDispatch();
  const { reloadKey, onLoad } = useReloadOnReconnect(html);
  const own = useEmbeddedPageHeight(html, height, reloadKey);

  const openInApp = (url: string) => dispatch(NavigationActions.navigateToDeeplinkScreen(url));

  function mayFollow(url: string, takeTap: () => boolean) {
    const link = parseLink(url);
    const isForApp = isPhoneOrMailLink(link) || isAppProtocol(link);
    const follow = isForApp ? openInApp : isHttpProtocol(link) && onLink;
    if (!follow || !takeTap()) return true;
    follow(url);
    return false;
  }

  // A page keeps the app as long as all the text around it, which comes first.
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setDue, 0, true);
    return () => clearTimeout(timer);
  }, []);

  const size = { width, height: own.height };
  if (!isDue) return <View style={size} />;
  return (
    <WebPage
      {...props}
      key={`${reloadKey} ${html}`}
      source={{ html: pauseYouTubeInBackground(html), baseUrl }}
      label={title}
      startScript={tellHeight}
      onMessage={({ data }) => {
        const told = Number(data);
        if (told > 0) own.updateHeight(told);
      }}
      onShouldStartLoadWithRequest={mayFollow}
      onLoad={() => {
        if (onLoad()) own.markAsLoaded();
      }}
      isWithinText
      style={size}
    />
  );
}

/**
 * Browsers don't measure a page out of sight by themselves. It would push the text away when the reader comes. Android
 * shrinks one that is wider than its view. One that goes on changing is measured now and then, and once all has come.
 * Old web views lack some of this.
 */
const tellHeight = `{
  const { documentElement: page } = document;
  let told = 0;
  let timer = 0;
  const tell = () => {
    timer = 0;
    // In this order: only asking for the height brings the scale up to date.
    const { offsetHeight } = page;
    const { scale } = window.visualViewport || { scale: 1 };
    const height = Math.ceil(offsetHeight * Math.min(1, scale));
    if (height !== told) window.ReactNativeWebView.postMessage(String(told = height));
  };
  const tellSoon = () => {
    if (!timer) timer = setTimeout(tell, 100);
  };
  const changes = { attributes: true, characterData: true, childList: true, subtree: true };
  tell();
  new MutationObserver(tellSoon).observe(page, changes);
  addEventListener('load', tellSoon, true);
  addEventListener('load', tell);
  if (window.ResizeObserver) new ResizeObserver(tellSoon).observe(page);
}`;
