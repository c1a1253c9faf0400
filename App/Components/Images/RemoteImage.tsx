import { Image, type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { NetworkImage } from '@/Platform/Media/NetworkImage';
import { Images } from '@/Themes/Images';

type Props = {
  source: {
    uri?: string | null;
    /** A small version, shown first. */
    thumbnailUrl?: string | null;
  };
  /** Shown while the picture loads. */
  defaultSource?: BundledImage;
  resizeMode?: keyof typeof fits;
  /** The reader may enlarge it. The style gives it the shape of the picture itself. */
  isZoomable?: boolean;
  style?: StyleProp<ImageStyle>;
  /** What a screen reader says; a picture without it is an ornament. */
  accessibilityLabel?: string;
};

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'scale-down' } as const;

/**
 * A picture from the network, in a frame whose size the style gives:
 *
 *   <RemoteImage source={{ uri: getSizedImageUrl(article.mainImage, 'large') }} style={style.picture} />
 */
export function RemoteImage({
  source: { uri, thumbnailUrl },
  defaultSource = Images.thumbPlaceHolder_s,
  resizeMode = 'cover',
  isZoomable,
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
    <NetworkImage
      {...props}
      uri={uri}
      thumbnailUrl={thumbnailUrl}
      placeholder={defaultSource}
      fit={fits[resizeMode]}
      isFullResolution={isZoomable}
    />
  );
}

const styles = StyleSheet.create({ fill: { width: '100%', height: '100%' } });
