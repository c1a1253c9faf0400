import { useState } from 'react';
import { WebView } from 'react-native-webview';
import { os } from './os';
import { firstHeight, keepHeight } from './pageHeights';

type Props = {
  /** A whole page, made by `generateHtml`. */
  html: string;
  title: string;
  width: number;
  /** Its height until the page has told its own. */
  height?: number;
  scrollEnabled?: boolean;
  /** Follows the phone's own in the user agent. */
  userAgent?: string;
  /** Takes the links that the reader taps; without it they open in their place. */
  onLink?: (url: string) => void;
};

/** Somebody else's piece of a page, as high as it wants to be. It reaches nothing of the app. */
export function EmbeddedFragment({
  html,
  title,
  width,
  height = 0,
  scrollEnabled = true,
  userAgent,
  onLink,
}: Props) {
  const [ownHeight, setOwnHeight] = useState(() => firstHeight(html, height));
  return (
    <WebView
      accessibilityLabel={title}
      source={{ html }}
      originWhitelist={['http://*', 'https://*']}
      scrollEnabled={scrollEnabled}
      scalesPageToFit={os === 'android'}
      applicationNameForUserAgent={userAgent}
      allowsInlineMediaPlayback
      injectedJavaScript={tellHeight}
      onMessage={({ nativeEvent }) => {
        const told = Number(nativeEvent.data);
        if (told > 0) setOwnHeight(keepHeight(html, told));
      }}
      onShouldStartLoadWithRequest={({ url, mainDocumentURL, navigationType, loading }) => {
        const isReaders =
          os === 'android'
            ? loading
            : navigationType === 'click' ||
              (navigationType === 'other' && mainDocumentURL === url && !loading);
        if (!onLink || !isReaders || !/^https?:/.test(url)) return true;
        onLink(url);
        return false;
      }}
      style={{ width, height: ownHeight }}
    />
  );
}

const tellHeight = `
  new ResizeObserver(() =>
    window.ReactNativeWebView.postMessage(String(document.documentElement.offsetHeight))
  ).observe(document.documentElement);
  true;
`;
