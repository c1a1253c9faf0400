import type { StyleProp, ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';

type Props = { uri: string; title: string; style?: StyleProp<ViewStyle> };

/** Somebody else's page as a part of a screen. */
export const EmbeddedPage = ({ uri, title, style }: Props) => (
  <WebView
    accessibilityLabel={title}
    source={{ uri }}
    allowsInlineMediaPlayback
    mediaPlaybackRequiresUserAction={false}
    style={style}
  />
);
