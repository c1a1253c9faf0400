/*
 * Collects `RemoteImage` examples as ready-made elements, grouped under descriptive keys. Sample
 * media goes through `getSizedImageUrl`, and the resulting URL becomes the `source`. The elements
 * are created once, on import, so they hold no state.
 */
import { StyleSheet, View } from 'react-native';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { createSampleMedia } from './createSampleMedia';
import { getSizedImageUrl } from './MediaHelpers';
import { RemoteImage } from './RemoteImage';

/**
 * `avatar` is a circle because its radius is half its side: 48 / 2 = 24.
 */
const styles = StyleSheet.create({
  large: { width: Metrics.screenWidth, height: Metrics.ratioHeight16To9 },
  row: { flexDirection: 'row', gap: 8, paddingHorizontal: 12 },
  small: { width: 108, height: 81 },
  avatar: { width: 48, height: 48, borderRadius: 24 },
});

const harbour = createSampleMedia('sea');

/**
 * `source={{}}` has no URI, so `RemoteImage` draws its bundled placeholder at once.
 * `/media/none.webp` is a non-empty string, so it gets as far as `NetworkImage`.
 */
export const remoteImage = {
  'full width': (
    <RemoteImage
      source={{ uri: getSizedImageUrl(harbour, 'large') }}
      defaultSource={Images.thumbPlaceHolder_l}
      style={styles.large}
    />
  ),
  'cover, contain, stretch': (
    <View style={styles.row}>
      {(['cover', 'contain', 'stretch'] as const).map((resizeMode) => (
        <RemoteImage
          key={resizeMode}
          source={{ uri: getSizedImageUrl(harbour, 'small') }}
          resizeMode={resizeMode}
          style={styles.small}
        />
      ))}
    </View>
  ),
  'no URL, broken URL, avatar': (
    <View style={styles.row}>
      <RemoteImage source={{}} style={styles.small} />
      <RemoteImage source={{ uri: '/media/none.webp' }} style={styles.small} />
      <RemoteImage
        source={{ uri: getSizedImageUrl(createSampleMedia('forest'), 'small') }}
        defaultSource={Images.dummyAvatar}
        style={styles.avatar}
      />
    </View>
  ),
};
