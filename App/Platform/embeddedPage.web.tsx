/*
 * Shows a page in an iframe that fills the styled `View`. The sandbox omits `allow-same-origin`,
 * so the page's scripts run in an opaque origin, apart from the app's storage and DOM.
 */
import { View } from 'react-native';
import type * as phone from './embeddedPage';

export const EmbeddedPage: typeof phone.EmbeddedPage = ({ title, style, ...source }) => (
  <View style={style}>
    <iframe
      {...('uri' in source ? { src: source.uri } : { srcDoc: source.html })}
      title={title}
      allow="autoplay; fullscreen"
      sandbox="allow-scripts allow-popups allow-presentation"
      style={{ border: 0, width: '100%', height: '100%' }}
    />
  </View>
);

({ EmbeddedPage }) satisfies typeof phone;
