import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';
import type { Picture } from './pictures';

type RemotePictureProps = {
  uri: string;
  /** Shown until the picture is there: first its small version, then what ships with the app. */
  thumbnailUrl?: string | null;
  placeholder: Picture;
  fit: 'cover' | 'contain' | 'fill' | 'scale-down';
  style?: StyleProp<ImageStyle>;
  accessibilityLabel?: string;
  /** The picture can't be loaded; the placeholder stays. */
  onError?: () => void;
};

/** A picture from the network. The system keeps what was loaded once. */
export const RemotePicture = ({
  uri,
  thumbnailUrl,
  placeholder,
  fit,
  ...props
}: RemotePictureProps) => (
  <Image
    source={uri}
    placeholder={thumbnailUrl ?? placeholder}
    placeholderContentFit="cover"
    contentFit={fit}
    {...props}
  />
);
