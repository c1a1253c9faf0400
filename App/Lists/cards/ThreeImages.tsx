import { Pressable, StyleSheet } from 'react-native';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { ImageBadge, type ImageBadgeProps } from './ImageBadge';

type Props = { uris: readonly string[]; marked: ImageBadgeProps; onPress: () => void };

/** Three small pictures in a row. The last one carries the mark. */
export const ThreeImages = ({ uris, marked, onPress }: Props) => (
  <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={styles.row}>
    {uris.slice(0, 3).map((uri, at) => (
      <CardThumbnail key={String(at)} size="small" uri={uri} onPress={onPress}>
        {at === 2 && <ImageBadge {...marked} />}
      </CardThumbnail>
    ))}
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2 },
});
