import { StyleSheet, View } from 'react-native';
import { os } from '../os';
import { createEventReportingScript } from './pageScripts';
import type { PageProps } from './webPageProps';

type Options = Pick<
  PageProps,
  'label' | 'userAgent' | 'startScript' | 'scrollEnabled' | 'isWithinText' | 'autoplay'
>;

/** These props must not change, as Android would then apply all props again and reload the page. */
export function makeWebViewSettings({
  label,
  userAgent,
  startScript = '',
  scrollEnabled = true,
  isWithinText = false,
  autoplay = false,
}: Options) {
  const script = createEventReportingScript(startScript);
  return {
    accessibilityLabel: label,
    applicationNameForUserAgent: userAgent?.trim(),
    injectedJavaScriptBeforeContentLoaded: os === 'ios' ? script : undefined,
    injectedJavaScript: script,
    scrollEnabled,
    bounces: !isWithinText,
    style: isWithinText && styles.transparent,
    // Lets pages scroll as fast as lists on iOS. The value "normal" would crash the app on Android.
    decelerationRate: 0.998,
    mediaPlaybackRequiresUserAction: !autoplay,
    allowsFullscreenVideo: true,
    allowsInlineMediaPlayback: true,
    // Don't share the user's position with web pages on Android.
    geolocationEnabled: false,
    setSupportMultipleWindows: false,
    // Allow all URLs, as `WebPage` decides about them. Otherwise the library would open some of them in other apps.
    originWhitelist: ['*'],
    // Replaces the library's loading view, as `WebPage` has its own.
    renderLoading: () => <View />,
  };
}

const styles = StyleSheet.create({ transparent: { backgroundColor: 'transparent' } });
