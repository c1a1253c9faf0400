import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';
import { os } from '../os';
import type { BundledImage } from './bundledImages';
import { useImageRetry } from './useImageRetry';

type NetworkImageProps = {
  uri: string;
  /** Shown while the image loads. `thumbnailUrl` takes precedence over `placeholder`. */
  thumbnailUrl?: string | null;
  placeholder: BundledImage;
  fit: 'cover' | 'contain' | 'fill' | 'scale-down';
  /** Set this if the user can enlarge the image. The view must then have the image's aspect ratio. */
  isFullResolution?: boolean;
  style?: StyleProp<ImageStyle>;
  accessibilityLabel?: string;
};

/** On Android, `allowDownscaling: false` would crash the app if an image is too large. `fill` scales it down. */
const fullResolution = {
  android: { contentFit: 'fill' },
  ios: { allowDownscaling: false },
} as const;

/** Loads and caches an image. If it can't be loaded, the placeholder stays. */
export function NetworkImage({
  uri,
  thumbnailUrl,
  placeholder,
  fit,
  isFullResolution = false,
  ...props
}: NetworkImageProps) {
  const { retryCount, ...events } = useImageRetry(uri);
  return (
    <Image
      key={retryCount}
      source={uri}
      placeholder={thumbnailUrl || placeholder}
      placeholderContentFit="cover"
      contentFit={fit}
      {...(isFullResolution && fullResolution[os])}
      // With "Smart Invert" on, iOS would show photos as negatives.
      accessibilityIgnoresInvertColors
      {...events}
      {...props}
    />
  );
}
