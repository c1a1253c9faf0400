import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import type { NotificationImage } from './NotificationItem';
import { NotificationText } from './NotificationText';

const MAX_TILES = 5;

type TileProps = { image: NotificationImage; children?: ReactNode };

export function ImageTile({ image, children }: TileProps) {
  return (
    <View style={styles.tile}>
      <RemoteImage
        source={{ uri: image.url }}
        defaultSource={Images.notiPreviewPlaceholderSquare}
        style={styles.image}
      />
      {image.isVideo && <Image source={Images.icoOverlayVideo.small} style={styles.videoIcon} />}
      {children}
    </View>
  );
}

/** What the message is about, beside its name. */
export function ReferenceImage({ picture }: { picture?: NotificationImage }) {
  if (!picture) return <Image source={Images.notiPreviewPlaceholder} style={styles.reference} />;
  return (
    <View>
      <RemoteImage
        source={{ uri: picture.url }}
        defaultSource={Images.notiPreviewPlaceholder}
        style={styles.reference}
      />
      {picture.isVideo && <Image source={Images.icoOverlayVideo.big} style={styles.videoIcon} />}
    </View>
  );
}

/** Five tiles at most. Of more pictures the last tile counts those that find no place. */
export function ImageTiles({ images }: { images: readonly NotificationImage[] }) {
  const hiddenCount = images.length - MAX_TILES;
  const [fullTiles, lastImage] =
    hiddenCount > 0 ? [images.slice(0, MAX_TILES - 1), images[MAX_TILES - 1]] : [images];
  return (
    <View style={styles.tiles}>
      {fullTiles.map((picture, index) => (
        <ImageTile key={`place ${String(index)}`} image={picture} />
      ))}
      {lastImage && (
        <ImageTile image={{ ...lastImage, isVideo: false }}>
          <View style={styles.countOverlay}>
            <NotificationText text={`+${hiddenCount}`} style={styles.more} lines={1} />
          </View>
        </ImageTile>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 4, marginTop: 8 },
  // On a narrow phone five are smaller.
  tile: { flexShrink: 1, width: 48, aspectRatio: 1 },
  image: { width: '100%', height: '100%' },
  reference: { width: 85, height: 48 },
  videoIcon: { position: 'absolute', left: 2, bottom: 2 },
  countOverlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.black40,
  },
  more: { ...CommonStyles.meta1, color: Colors.white },
});
