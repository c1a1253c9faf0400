/*
 * Provides the picture elements of a notification: a small square tile, a strip of such tiles and
 * a preview for whatever the message refers to. The strip is made of `PictureTile` elements and
 * passes its counter to the last one as a child. Each remote picture has a bundled default image,
 * and videos are marked in the lower left corner.
 */
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import type { NotificationImage } from './NotificationItem';
import { NotificationText } from './NotificationText';

const MOST_TILES = 5;

/**
 * `children` come after the picture and the video mark, so they lie on top of both.
 */
type TileProps = { picture: NotificationImage; children?: ReactNode };

export function PictureTile({ picture, children }: TileProps) {
  return (
    <View style={styles.tile}>
      <RemoteImage
        source={{ uri: picture.url }}
        defaultSource={Images.notiPreviewPlaceholderSquare}
        style={styles.picture}
      />
      {picture.isVideo && <Image source={Images.icoOverlayVideo.small} style={styles.videoMark} />}
      {children}
    </View>
  );
}

/** What the message is about, beside its name. */
export function ReferencePicture({ picture }: { picture?: NotificationImage }) {
  // The placeholder uses the same `reference` style as a remote picture, so both take up equal
  // space.
  if (!picture) return <Image source={Images.notiPreviewPlaceholder} style={styles.reference} />;
  return (
    <View>
      <RemoteImage
        source={{ uri: picture.url }}
        defaultSource={Images.notiPreviewPlaceholder}
        style={styles.reference}
      />
      {picture.isVideo && <Image source={Images.icoOverlayVideo.big} style={styles.videoMark} />}
    </View>
  );
}

/** Five tiles at most. Of more pictures the last tile counts those that find no place. */
export function PictureTiles({ pictures }: { pictures: readonly NotificationImage[] }) {
  // The number of pictures beyond the fifth. It is positive only if some don't fit, and only then
  // is it shown.
  const more = pictures.length - MOST_TILES;
  // For 7 pictures, `more` is 2: `shown` has the first four, and `last` is the fifth, covered by
  // "+2". For 5 or fewer, the array has one element, so `last` is undefined and no counter
  // appears.
  const [shown, last] =
    more > 0 ? [pictures.slice(0, MOST_TILES - 1), pictures[MOST_TILES - 1]] : [pictures];
  // Tiles are keyed by position, so a picture that occurs twice causes no duplicate keys. The copy
  // of `last` turns off the video mark, which would otherwise be visible through the veil.
  return (
    <View style={styles.tiles}>
      {shown.map((picture, at) => (
        <PictureTile key={`place ${String(at)}`} picture={picture} />
      ))}
      {last && (
        <PictureTile picture={{ ...last, isVideo: false }}>
          <View style={styles.veil}>
            <NotificationText text={`+${more}`} style={styles.more} lines={1} />
          </View>
        </PictureTile>
      )}
    </View>
  );
}

/**
 * The veil fills its whole tile and centers the count. Its color is translucent, so the fifth
 * picture remains recognizable beneath it.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 4, marginTop: 8 },
  // On a narrow phone five are smaller.
  tile: { flexShrink: 1, width: 48, aspectRatio: 1 },
  picture: { width: '100%', height: '100%' },
  reference: { width: 85, height: 48 },
  videoMark: { position: 'absolute', left: 2, bottom: 2 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.black40,
  },
  more: { ...CommonStyles.meta1, color: Colors.white },
});
