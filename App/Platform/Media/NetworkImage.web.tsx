import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type * as phone from './NetworkImage';
import { usePictureLoads } from './useImageRetry';

/**
 * The browser's own image element. The phones' library draws here too, but an effect too late: pictures
 * from the cache would flash each time a list draws their row again.
 */
export const NetworkImage: typeof phone.NetworkImage = ({
  uri,
  thumbnailUrl,
  placeholder,
  fit,
  style,
  accessibilityLabel = '',
}) => {
  const { loads, onError, onLoad } = usePictureLoads(uri);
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
      <img
        key={`${uri} ${loads}`}
        src={uri}
        alt={accessibilityLabel}
        draggable={false}
        onLoad={() => {
          onLoad();
          // What covers its frame also covers the placeholder.
          if (fit !== 'cover') setLoadedUri(uri);
        }}
        onError={({ currentTarget }) => {
          currentTarget.hidden = true;
          onError();
        }}
        style={{ width: '100%', height: '100%', objectFit: fit }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  // React Native has no types for what only browsers know.
  frame: { overflow: 'hidden', backgroundSize: 'cover', backgroundPosition: 'center' } as ViewStyle,
});

({ NetworkImage }) satisfies typeof phone;
