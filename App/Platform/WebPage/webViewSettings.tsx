import { StyleSheet, View } from 'react-native';
import { os } from '../os';
import { makePageScript } from './pageScripts';
import type { PageProps } from './webPageProps';

type Options = Pick<
  PageProps,
  'label' | 'userAgent' | 'startScript' | 'scrollEnabled' | 'isWithinText' | 'autoplay'
>;

/**
 * Props of the `WebView` that stay the same as long as it is mounted: if one of them changed, Android would apply all of
 * them again and reload the page.
 */
export function makeWebViewSettings({
  label,
  userAgent,
  startScript = '',
  scrollEnabled = true,
  isWithinText = false,
  autoplay = false,
}: Options) {
  const script = makePageScript(startScript);
  return {
    accessibilityLabel: label,
    applicationNameForUserAgent: userAgent?.trim(),
    injectedJavaScriptBeforeContentLoaded: os === 'ios' ? script : undefined,
    injectedJavaScript: script,
    scrollEnabled,
    bounces: !isWithinText,
    style: isWithinText && styles.transparent,
    // Otherwise iOS would scroll pages slower than lists. Don't use the value "normal", which would crash the app
    // on Android.
    decelerationRate: 0.998,
    mediaPlaybackRequiresUserAction: !autoplay,
    allowsFullscreenVideo: true,
    allowsInlineMediaPlayback: true,
    // Otherwise Android would share the user's position with every page.
    geolocationEnabled: false,
    setSupportMultipleWindows: false,
    // Allow all URLs, otherwise the library would open them in other apps without asking `WebPage`.
    originWhitelist: ['*'],
    // Replaces the library's loading view, as `WebPage` has its own.
    renderLoading: () => <View />,
  };
}

const styles = StyleSheet.create({ transparent: { backgroundColor: 'transparent' } });
