/*
 * Renders at most the first three images side by side and ignores further ones. The row itself is
 * pressable too, so a tap on the gap between two images counts as a tap on an image.
 */
import { Pressable, StyleSheet } from 'react-native';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { ImageBadge, type ImageBadgeProps } from './ImageBadge';

type Props = { uris: readonly string[]; badge: ImageBadgeProps; onPress: () => void };

/** Three small images in a row. The last image has the badge. */
export const ThreeImages = ({ uris, badge, onPress }: Props) => (
  <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={styles.row}>
    {uris.slice(0, 3).map((uri, at) => (
      <CardThumbnail key={String(at)} size="small" uri={uri} onPress={onPress}>
        {at === 2 && <ImageBadge {...badge} />}
      </CardThumbnail>
    ))}
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2 },
});
