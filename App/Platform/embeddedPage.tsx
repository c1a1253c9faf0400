import type { StyleProp, ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';
import { deviceInfo } from './deviceInfo';

type Props = ({ uri: string } | { html: string }) & {
  title: string;
  style?: StyleProp<ViewStyle>;
};

/** Somebody else's page as a part of a screen. */
export const EmbeddedPage = ({ title, style, ...source }: Props) => (
  <WebView
    accessibilityLabel={title}
    // YouTube plays nothing for an app that does not say which one it is.
    source={
      'uri' in source
        ? { ...source, headers: { Referer: `https://${deviceInfo.bundleId}` } }
        : source
    }
    allowsInlineMediaPlayback
    allowsFullscreenVideo
    mediaPlaybackRequiresUserAction={false}
    style={style}
  />
);
