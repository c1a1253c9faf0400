import { Image, type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import type { Picture } from '@/Platform/pictures';
import { RemotePicture } from '@/Platform/remotePicture';
import { Images } from '@/Themes/Images';

type Props = {
  source: {
    uri?: string | null;
    /** A small version, shown first. */
    thumbnailUrl?: string | null;
  };
  /** Shown while the picture loads. */
  defaultSource?: Picture;
  resizeMode?: keyof typeof fits;
  /** The reader may enlarge it. The style gives it the shape of the picture itself. */
  isWhole?: boolean;
  style?: StyleProp<ImageStyle>;
  /** What a screen reader says; a picture without it is an ornament. */
  accessibilityLabel?: string;
};

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'scale-down' } as const;

/**
 * A picture from the network, in a frame whose size the style gives:
 *
 *   <RemoteImage source={{ uri: getPictureUrl(article.mainImage, 'large') }} style={style.picture} />
 */
export function RemoteImage({
  source: { uri, thumbnailUrl },
  defaultSource = Images.thumbPlaceHolder_s,
  resizeMode = 'cover',
  isWhole,
  ...props
}: Props) {
  if (!uri) {
    return (
      <Image
        {...props}
        source={Images.thumbPlaceHolder_s}
        resizeMode={resizeMode}
        // Else one that is stretched between edges stays as small as its file.
        style={[styles.fill, props.style]}
      />
    );
  }
  return (
    <RemotePicture
      {...props}
      uri={uri}
      thumbnailUrl={thumbnailUrl}
      placeholder={defaultSource}
      fit={fits[resizeMode]}
      isWhole={isWhole}
    />
  );
}

const styles = StyleSheet.create({ fill: { width: '100%', height: '100%' } });
