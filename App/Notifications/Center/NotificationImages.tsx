/*
 * Draws the images that accompany a notification: square tiles, a row of them, and a wider preview
 * for referenced content. `ImageTiles` reuses `ImageTile` and places a counter on the last tile if
 * there are too many images. Videos get an overlay icon, and a bundled placeholder serves as the
 * default source of remote images.
 */
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import type { NotificationImage } from './NotificationItem';
import { NotificationText } from './NotificationText';

const MAX_TILES = 5;

/**
 * `children` are drawn last and thus cover the image and its video icon.
 */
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

/** The image of the article or other content that the message refers to, or a placeholder. */
export function ReferencedContentImage({ image }: { image?: NotificationImage }) {
  // This placeholder has the same size as a real preview, 85 by 48, so the layout beside it
  // doesn't depend on whether an image exists.
  if (!image) return <Image source={Images.notiPreviewPlaceholder} style={styles.reference} />;
  return (
    <View>
      <RemoteImage
        source={{ uri: image.url }}
        defaultSource={Images.notiPreviewPlaceholder}
        style={styles.reference}
      />
      {image.isVideo && <Image source={Images.icoOverlayVideo.big} style={styles.videoIcon} />}
    </View>
  );
}

/** Shows up to five images as tiles. If there are more, the last tile shows the number of hidden images. */
export function ImageTiles({ images }: { images: readonly NotificationImage[] }) {
  // Zero or negative if all images fit. In that case it isn't displayed.
  const hiddenCount = images.length - MAX_TILES;
  // With 8 images, `hiddenCount` is 3: the first four get plain tiles, and the fifth lies under
  // "+3". With exactly 5, `lastImage` is undefined and all five are plain tiles.
  const [fullTiles, lastImage] =
    hiddenCount > 0 ? [images.slice(0, MAX_TILES - 1), images[MAX_TILES - 1]] : [images];
  // The last image is copied with `isVideo: false`, so that no video icon shows through the
  // translucent counter. The original is left unchanged.
  return (
    <View style={styles.tiles}>
      {fullTiles.map((image, index) => (
        <ImageTile key={`image ${String(index)}`} image={image} />
      ))}
      {lastImage && (
        <ImageTile image={{ ...lastImage, isVideo: false }}>
          <View style={styles.countOverlay}>
            <NotificationText text={`+${hiddenCount}`} style={styles.hiddenCount} lines={1} />
          </View>
        </ImageTile>
      )}
    </View>
  );
}

/**
 * Five tiles of 48 with four gaps of 4 need a width of 256; below that, they shrink.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 4, marginTop: 8 },
  // `flexShrink` makes five tiles fit on narrow phones.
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
  hiddenCount: { ...CommonStyles.meta1, color: Colors.white },
});
