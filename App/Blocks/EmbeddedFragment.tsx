import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { isAppProtocol, isContact, isHttpProtocol, parseLink } from '@/Links';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { getBundleId } from '@/Platform/device';
import { WebPage } from '@/Platform/webPage';
import { useDispatch } from '@/Store/hooks';
import { firstHeight, keepHeight } from './pageHeights';

type Props = {
  /** A whole page, made by `generateHtml`. */
  html: string;
  title: string;
  width: number;
  /** Its height until the page has told its own. A page without any has ended apps on Android. */
  height?: number;
  scrollEnabled?: boolean;
  /** Follows the phone's own in the user agent. */
  userAgent?: string;
  /** Takes the links that the reader taps; without it they open in their place. */
  onLink?: (url: string) => void;
};

/** A higher one scrolls in its place: the reader wants to get past it. */
const HIGHEST = 10_000;

/**
 * YouTube plays only for pages that say who they are. One that stood at an https address might use the camera,
 * too: Android lets it without a question, once the app may.
 */
const baseUrl = `http://${getBundleId()}`;

/** Somebody else's piece of a page, as high as it wants to be. It reaches nothing of the app. */
export function EmbeddedFragment({ html, title, width, height = 1, onLink, ...props }: Props) {
  const dispatch = useDispatch();
  const [ownHeight, setOwnHeight] = useState(() => firstHeight(html, height));

  const openInApp = (url: string) => dispatch(NavigationActions.navigateToDeeplinkScreen(url));

  function mayFollow(url: string, takeTap: () => boolean) {
    const link = parseLink(url);
    const isForApp = isContact(link) || isAppProtocol(link);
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

  const size = { width, height: ownHeight };
  if (!isDue) return <View style={size} />;
  return (
    <WebPage
      {...props}
      key={html}
      source={{ html, baseUrl }}
      label={title}
      startScript={tellHeight}
      onMessage={({ data }) => {
        const told = Number(data);
        if (told > 0) setOwnHeight(keepHeight(html, Math.min(told, HIGHEST)));
      }}
      onShouldStartLoadWithRequest={mayFollow}
      bounces={false}
      style={size}
    />
  );
}

const tellHeight = `new ResizeObserver(() =>
  window.ReactNativeWebView.postMessage(String(document.documentElement.offsetHeight))
).observe(document.documentElement);`;
