import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type * as phone from './NetworkImage';
import { useImageRetry } from './useImageRetry';

/** Uses an `img` element. With the phone version's library, cached images flicker when a list mounts their row. */
export const NetworkImage: typeof phone.NetworkImage = ({
  uri,
  thumbnailUrl,
  placeholder,
  fit,
  style,
  accessibilityLabel = '',
}) => {
  const { retryCount, onError, onLoad } = useImageRetry(uri);
  const [loadedUri, setLoadedUri] = useState<string>();
  const bundledUrl = typeof placeholder === 'object' ? placeholder.uri : undefined;
  const placeholders = [thumbnailUrl, bundledUrl].flatMap((url) =>
    url ? `url(${JSON.stringify(url)})` : [],
  );
  return (
    <View
      style={[
        style,
        styles.frame,
        uri !== loadedUri && ({ backgroundImage: placeholders.join(', ') } as ViewStyle),
      ]}
    >
      <img
        key={`${uri} ${retryCount}`}
        src={uri}
        alt={accessibilityLabel}
        draggable={false}
        onLoad={() => {
          onLoad();
          // Remove the placeholder, unless the image covers all of it.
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
  // React Native has no types for web-only styles.
  frame: { overflow: 'hidden', backgroundSize: 'cover', backgroundPosition: 'center' } as ViewStyle,
});

({ NetworkImage }) satisfies typeof phone;
