import { Image, type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { NetworkImage } from '@/Platform/Media/NetworkImage';
import { Images } from '@/Themes/Images';

type Props = {
  source: {
    uri?: string | null;
    /** A small version that is shown while the image loads. */
    thumbnailUrl?: string | null;
  };
  /** Shown while the image loads. */
  defaultSource?: BundledImage;
  resizeMode?: keyof typeof contentFits;
  /** Keeps the full resolution, so that the user can zoom in. `style` must have the image's aspect ratio. */
  isZoomable?: boolean;
  style?: StyleProp<ImageStyle>;
  /** Without a label, screen readers skip the image. */
  accessibilityLabel?: string;
};

const contentFits = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'scale-down',
} as const;

/**
 * An image from the network. `style` sets its size:
 *
 *   <RemoteImage source={{ uri: getSizedImageUrl(article.mainImage, 'large') }} style={style.image} />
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
        // Without a size in `style`, the placeholder fills its parent instead of using the size of its image file.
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
      fit={contentFits[resizeMode]}
      isFullResolution={isZoomable}
    />
  );
}

const styles = StyleSheet.create({ fill: { width: '100%', height: '100%' } });
