import { View } from 'react-native';
import type * as phone from './embeddedPage';

export const EmbeddedPage: typeof phone.EmbeddedPage = ({ uri, title, style }) => (
  <View style={style}>
    <iframe
      src={uri}
      title={title}
      allow="autoplay; fullscreen"
      sandbox="allow-scripts allow-popups allow-presentation"
      style={{ border: 0, width: '100%', height: '100%' }}
    />
  </View>
);

({ EmbeddedPage }) satisfies typeof phone;
