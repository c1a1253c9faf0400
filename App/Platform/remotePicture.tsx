import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';
import type { Picture } from './pictures';
import { usePictureLoads } from './usePictureLoads';

type RemotePictureProps = {
  uri: string;
  /** Shown until the picture is there: first its small version, then what ships with the app. */
  thumbnailUrl?: string | null;
  placeholder: Picture;
  fit: 'cover' | 'contain' | 'fill' | 'scale-down';
  style?: StyleProp<ImageStyle>;
  accessibilityLabel?: string;
};

/** A picture from the network. The system keeps what was loaded once; the placeholder stays for what can't be. */
export function RemotePicture({
  uri,
  thumbnailUrl,
  placeholder,
  fit,
  ...props
}: RemotePictureProps) {
  const { loads, ...events } = usePictureLoads(uri);
  return (
    <Image
      key={loads}
      source={uri}
      placeholder={thumbnailUrl ?? placeholder}
      placeholderContentFit="cover"
      contentFit={fit}
      {...events}
      {...props}
    />
  );
}
