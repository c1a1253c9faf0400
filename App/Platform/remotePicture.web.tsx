import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type * as phone from './remotePicture';

/**
 * The library's own placeholder comes first even when the picture is in the browser's cache, and would
 * flash each time a list draws a row again. So it lies behind the picture.
 */
export const RemotePicture: typeof phone.RemotePicture = ({
  uri,
  thumbnailUrl,
  placeholder,
  fit,
  style,
  accessibilityLabel,
}) => {
  const [loadedUri, setLoadedUri] = useState<string>();
  const bundled = typeof placeholder === 'object' ? placeholder.uri : undefined;
  const behind = [thumbnailUrl, bundled].flatMap((one) =>
    one ? `url(${JSON.stringify(one)})` : [],
  );
  return (
    <View
      style={[
        style,
        styles.frame,
        uri !== loadedUri && ({ backgroundImage: behind.join(', ') } as ViewStyle),
      ]}
    >
      <Image
        source={uri}
        contentFit={fit}
        // What covers its frame also covers the placeholder.
        onLoad={fit === 'cover' ? undefined : () => setLoadedUri(uri)}
        accessibilityLabel={accessibilityLabel ?? ''}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  // React Native has no types for what only browsers know.
  frame: { overflow: 'hidden', backgroundSize: 'cover', backgroundPosition: 'center' } as ViewStyle,
});

({ RemotePicture }) satisfies typeof phone;
