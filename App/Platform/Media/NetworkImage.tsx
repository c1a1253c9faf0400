import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';
import { os } from '../os';
import type { BundledImage } from './bundledImages';
import { usePictureLoads } from './useImageRetry';

type RemotePictureProps = {
  uri: string;
  /** Shown until the picture is there: first its small version, then what ships with the app. */
  thumbnailUrl?: string | null;
  placeholder: BundledImage;
  fit: 'cover' | 'contain' | 'fill' | 'scale-down';
  /** The reader may enlarge it: phones keep all its pixels, not just those that its place has. Both have one shape. */
  isFullResolution?: boolean;
  style?: StyleProp<ImageStyle>;
  accessibilityLabel?: string;
};

/** Android would end the app with a huge one if that could never be made smaller. */
const whole = { android: { contentFit: 'fill' }, ios: { allowDownscaling: false } } as const;

/** A picture from the network. The system keeps what was loaded once; the placeholder stays for what can't be. */
export function NetworkImage({
  uri,
  thumbnailUrl,
  placeholder,
  fit,
  isFullResolution = false,
  ...props
}: RemotePictureProps) {
  const { loads, ...events } = usePictureLoads(uri);
  return (
    <Image
      key={loads}
      source={uri}
      placeholder={thumbnailUrl || placeholder}
      placeholderContentFit="cover"
      contentFit={fit}
      {...(isFullResolution && whole[os])}
      // An iPhone that turns the colours round would show a photograph as a negative.
      accessibilityIgnoresInvertColors
      {...events}
      {...props}
    />
  );
}
